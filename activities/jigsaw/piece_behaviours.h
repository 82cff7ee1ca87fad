#pragma once
#include "engine/core.h"
#include "engine/draw/graphic.h"
#include "engine/ui/pointer.h"

namespace jigsaw {

/// Lets a puzzle piece fly or jump to a place, and remembers this place. If the child then drops the piece where it
/// doesn't belong, the piece flies back to the remembered place. Every piece has this component.
class TranslateMgr final : public Component {
public:
    void FlyTo(Point place) { TargetPos = place, StartShatter = true; }
    void JumpTo(Point place);

    Point TargetPos;
    bool StartShatter = false; // true while the piece flies to TargetPos

private:
    void OnFrame() override;

    DESCRIBE(TranslateMgr, Component)
};

/// Lets a picture blink in another colour. The board uses this when a piece is on a wrong cell. Only one picture blinks
/// at a time.
class ColorAnimator final : public Component {
public:
    /// Lets the picture blink once, and then `noOfTimesToBlink` more times. If another picture is still blinking, that
    /// picture stops, and the new picture only gets the blinks that were left.
    void StartEffect(Graphic* picture, Colour effectColor, int noOfTimesToBlink, float blinkSpeed);
    void ResetAnimator();
    bool IsPlaying() const { return bool(_blinking); }

private:
    Routine Blink();
    Routine FadeTo(Colour goal);

    Ref<Graphic> _picture;
    Colour _effectColor;
    int _noOfTimesToBlink = 0;
    float _blinkSpeed = 0;
    Ref<Job> _blinking;

    DESCRIBE(ColorAnimator, Component, ResetAnimator)
};

/// Lets the child drag the finished picture around. Put it on the picture's object.
class ActualImageObjController final : public Component, public HearsDown, public HearsHeld {
public:
    /// Takes the press, which would otherwise go to the board. The engine then calls HearHeld() as long as the finger
    /// is down.
    void HearDown(const PointerEvent& event) override { HearHeld(event); }
    void HearHeld(const PointerEvent& event) override { Owner().SetAnchored(event.PlaceOn(*Owner().Parent())); }

private:
    DESCRIBE(ActualImageObjController, Component)
};

}
