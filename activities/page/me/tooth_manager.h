#pragma once
#include "activities/page/common/shell/page_activity.h"
#include "activities/page/me/stroke_recogniser.h"
#include "engine/draw/texture.h"
#include "engine/scene/needed.h"
#include "engine/sound/clip.h"

class PageProgressBar;
namespace engine {
class Image;
}

namespace me {

class DragTooth;

/// The child brushes spots off teeth, with the kind of stroke that a picture shows. The first stroke near a spot makes
/// it fade a little. The next one, which has to be closer, makes it fly off.
class ToothManager final : public PageActivity {
public:
    struct gestureDirStruct {
        Picture sprite;
        ToothPlayerGesture gesture = ToothPlayerGesture::Circle;
        DESCRIBE_RECORD(gestureDirStruct, sprite, gesture)
    };

    ToothPlayerGesture TargetGesture() const { return targetGesture; }
    void OnToothGestureChange(ToothPlayerGesture current);
    void AllDone();
    HintSequence GetHints() override; // a hand moves the brush to a spot
    void InitScaleOnHoldBrush() const { Bounce({0.92f, 0.95f, 0.92f}, 1); }
    void InitScaleOnFinish() const { Bounce({1.17f, 1.1f, 1.17f}, 6); }
    void PlayEyeAnim() const;
    void StopEyeAnim() const;

    Ref<Object> ExtraCavity; // shown when only one spot is left; optional

private:
    struct Cavity {
        Ref<Image> _image;
        bool _isDimmed = false;
    };
    void FindMistakes(std::vector<std::string>& mistakes) const override;
    void OnStart() override;
    Routine StartPlaying();
    void GenerateNextTargetGesture();
    void OnSuccessfulGesture();
    bool StartFade(); // true if it has removed a spot
    void ClearCavity(Object& spot);
    void Bounce(Point3 to, int times) const;

    std::vector<gestureDirStruct> spritesGesture;
    int CounterForGesture = 5; // how many matching calls of OnToothGestureChange in a row make a stroke
    std::vector<Needed<Image>> cavityImages;
    Needed<Image> mainImageGesture;
    Needed<DragTooth> toothBrush;
    std::vector<Ref<Object>> InitScale; // the parts that bounce; the first has the eyes' animator
    Event<> OnAllDone;
    Needed<PageProgressBar> ProgressBar;
    std::vector<Clip> VOs;
    float _reach = 1; // factor for the squared distances at which the brush acts

    ToothPlayerGesture targetGesture{};
    int _reports = 0;
    std::vector<Cavity> cavity; // the spots that are left
    float _progress = 0;
    bool isFinishing = false; // true once the introduction is over: only then may the win screen come

    DESCRIBE(ToothManager, PageActivity, spritesGesture, CounterForGesture, cavityImages, mainImageGesture, toothBrush,
             InitScale, OnAllDone, ProgressBar, VOs, ExtraCavity, _reach, AllDone, PlayEyeAnim)
};

}
