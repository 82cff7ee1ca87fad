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

/// Spots on teeth. Brushed as a picture asks, a spot first pales and then, from closer by, flies off.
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
    HintSequence GetHints() override; // the brush to a spot
    void InitScaleOnHoldBrush() const { Bounce({0.92f, 0.95f, 0.92f}, 1); }
    void InitScaleOnFinish() const { Bounce({1.17f, 1.1f, 1.17f}, 6); }
    void PlayEyeAnim() const;
    void StopEyeAnim() const;

    Ref<Object> ExtraCavity; // shown when only one is left; may be none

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
    bool StartFade(); // has it cleared one?
    void ClearCavity(Object& spot);
    void Bounce(Point3 to, int times) const;

    std::vector<gestureDirStruct> spritesGesture;
    int CounterForGesture = 5; // reports in a row that make one stroke
    std::vector<Needed<Image>> cavityImages;
    Needed<Image> mainImageGesture;
    Needed<DragTooth> toothBrush;
    std::vector<Ref<Object>> InitScale; // what bounces; the first has the eyes' animator
    Event<> OnAllDone;
    Needed<PageProgressBar> ProgressBar;
    std::vector<Clip> VOs;
    float _reach = 1; // widens the squared distances at which the brush acts

    ToothPlayerGesture targetGesture{};
    int _reports = 0;
    std::vector<Cavity> cavity; // that are left
    float _progress = 0;
    bool isFinishing = false; // the introduction is over

    DESCRIBE(ToothManager, PageActivity, spritesGesture, CounterForGesture, cavityImages, mainImageGesture, toothBrush,
             InitScale, OnAllDone, ProgressBar, VOs, ExtraCavity, _reach, AllDone, PlayEyeAnim)
};

}
