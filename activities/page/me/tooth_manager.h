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

/// The child brushes spots off teeth. A picture shows which kind of stroke to use. The first such stroke near a spot
/// makes the spot fade a little. The second stroke has to be closer, and removes the spot.
class ToothManager final : public PageActivity {
public:
    struct gestureDirStruct {
        Picture sprite;
        ToothPlayerGesture gesture = ToothPlayerGesture::Circle;
        DESCRIBE_RECORD(gestureDirStruct, sprite, gesture)
    };

    ToothPlayerGesture TargetGesture() const { return targetGesture; }
    /// The toothbrush calls this in every frame in which the child brushes, not only when the stroke changes.
    void OnToothGestureChange(ToothPlayerGesture current);
    void AllDone();
    HintSequence GetHints() override; // a hand shows how to move the brush to a spot
    void InitScaleOnHoldBrush() const { Bounce({0.92f, 0.95f, 0.92f}, 1); }
    void InitScaleOnFinish() const { Bounce({1.17f, 1.1f, 1.17f}, 6); }
    void PlayEyeAnim() const;
    void StopEyeAnim() const;

    Ref<Object> ExtraCavity; // appears when only one spot is left; may be null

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
    bool StartFade(); // fades the nearest spot; returns true if the spot is gone now
    void ClearCavity(Object& spot);
    void Bounce(Point3 to, int times) const;

    std::vector<gestureDirStruct> spritesGesture;
    int CounterForGesture = 5; // a stroke counts only if it lasts for at least this number of frames
    std::vector<Needed<Image>> cavityImages;
    Needed<Image> mainImageGesture;
    Needed<DragTooth> toothBrush;
    /// The parts of the face that bounce; the first one also has the Animator of the eyes.
    std::vector<Ref<Object>> InitScale;
    Event<> OnAllDone;
    Needed<PageProgressBar> ProgressBar;
    std::vector<Clip> VOs;
    float _reach = 1; // with a greater value, the brush also removes spots that are farther away

    ToothPlayerGesture targetGesture{};
    int _reports = 0;
    std::vector<Cavity> cavity; // the spots that the child hasn't removed yet
    float _progress = 0;
    /// Despite the name, true once the spoken introduction is over. Until then, the win screen has to wait.
    bool isFinishing = false;

    DESCRIBE(ToothManager, PageActivity, spritesGesture, CounterForGesture, cavityImages, mainImageGesture, toothBrush,
             InitScale, OnAllDone, ProgressBar, VOs, ExtraCavity, _reach, AllDone, PlayEyeAnim)
};

}
