#pragma once
#include "engine/core.h"
#include "engine/draw/graphic.h"
#include "engine/ui/pointer.h"

namespace jigsaw {

/// Belongs on each piece: flies it to the place where it waits, and remembers that place.
class TranslateMgr final : public Component {
public:
    void FlyTo(Point place) { TargetPos = place, StartShatter = true; }
    void JumpTo(Point place);

    Point TargetPos;
    bool StartShatter = false; // it is flying there

private:
    void OnFrame() override;

    DESCRIBE(TranslateMgr, Component)
};

/// Makes one picture at a time blink.
class ColorAnimator final : public Component {
public:
    /// Blinks once more than `noOfTimesToBlink` says. A running effect goes on with the new picture.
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

/// Belongs on the finished picture: lets the child drag it around.
class ActualImageObjController final : public Component, public HearsDown, public HearsHeld {
public:
    void HearDown(const PointerEvent& event) override { HearHeld(event); } // otherwise the board would take the press
    void HearHeld(const PointerEvent& event) override { Owner().SetAnchored(event.PlaceOn(*Owner().Parent())); }

private:
    DESCRIBE(ActualImageObjController, Component)
};

}
