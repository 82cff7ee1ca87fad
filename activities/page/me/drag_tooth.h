#pragma once
#include "activities/page/me/stroke_recogniser.h"
#include "engine/core.h"
#include "engine/scene/must_be_on.h"
#include "engine/scene/needed.h"
#include "engine/scene/screen.h"

namespace me {

class ToothManager;

/// The toothbrush. This object follows the finger. Its first child object is the picture of the brush, which always
/// moves in small circles. When the child has to brush in circles, it is therefore enough to hold the brush on the
/// teeth. All other strokes have to be made with the finger.
class DragTooth final : public Component, public MustBeOn {
public:
    // The scene calls these when the child touches or drags the brush.
    void OnClick();
    void StartDrag();
    void EndDrag();

    void Sparkle() { Start(Sparkling()); }
    void ForgetStroke() { _stroke = ToothPlayerGesture::None; }
    bool IsDragging() const { return isDragging; }
    Point3 Head() const { return collider->WorldPosition(); }

private:
    void FindMistakes(std::vector<std::string>& mistakes) const override;
    void OnStart() override { startPos = Owner().Anchored(); }
    void OnFrame() override;
    void FollowStroke(Point finger);
    void Brush();
    void ShowEffects();
    Routine Sparkling();
    void Bloom(const Object& model, const Object& about, float spread, float fading) const;

    Needed<Object> target; // the area in which brushing counts
    Needed<Object> collider;
    Needed<ToothManager> toothManager;
    Ref<Object> bubble, sparkle; // hidden originals that are copied
    Ref<Object> Fom;             // the foam around the mouth
    float RotateSpeed = -10, Radius = 35;

    Point startPos;
    bool isDragging = false, isLocked = false;
    bool StopRotating = false;
    float _angle = 0;
    StrokeRecogniser _strokes{{Screen::Width(), Screen::Height()}};
    ToothPlayerGesture _stroke{}; // the last stroke that was recognised
    float counter = 0;            // seconds since the last bubbles

    DESCRIBE(DragTooth, Component, target, collider, toothManager, bubble, sparkle, Fom, RotateSpeed, Radius, OnClick,
             StartDrag, EndDrag)
};

}
