#pragma once
#include "engine/scene/event.h"
#include "engine/ui/pointer.h"

namespace engine {

class Graphic;
class Shape;

/// How a control's graphic looks in one state. The tint is multiplied by the graphic's own.
struct StateLook {
    Colour _tint;
    Picture _picture; // if none, the graphic's own
    DESCRIBE_RECORD(StateLook, _tint, _picture)
};

/// What buttons, toggles, sliders and fields share: usable or greyed, pressed or not.
class Control : public Component, public HearsDown, public HearsUp, public HearsEnter, public HearsLeave {
public:
    void SetUsable(bool usable);
    bool IsUsable() const; // false also if it is hidden, switched off or in an unusable group
    bool IsPressed() const { return _isPressed; }

    bool _usable = true;
    /// Two or three quick taps count as one. Set this for controls that buy something, turn pages, start, stop, send or
    /// delete.
    bool _onceInHalfASecond = false;
    bool IgnoresTap() const; // a tap now would be ignored, as it only repeats the last one

    Ref<Graphic> _graphic; // shows the state; if none, the object's own
    StateLook _pressedLook{{0.92f, 0.92f, 0.92f, 1}, {}};
    StateLook _unusableLook{{0.8f, 0.82f, 0.86f, 0.55f}, {}};
    Event<> _pressed;  // a finger came down on the control
    Event<> _released; // that finger was lifted, on the control or elsewhere

    void HearDown(const PointerEvent& event) override;
    void HearUp(const PointerEvent& event) override;
    void HearEnter(const PointerEvent& event) override; // it looks pressed only while the finger is on it
    void HearLeave(const PointerEvent& event) override;

    /// Updates the looks of all controls on the given object and below it, after its CanvasGroup has changed.
    static void ShowStates(const Object& below);

protected:
    void OnEnable() override;
    void OnDisable() override;
    virtual void ShowState();

private:
    void SinkTo(Shape& face, float depth);
    /// How far a pressed control moves down, as a fraction of the height of its darker lower edge (Shape::_lip).
    static constexpr float SunkPart = 0.75f;
    float _sunk = 0;
    bool _isPressed = false;
    bool _isOver = false;
    bool _heardLastPress = false; // false if the control wasn't usable, and so ignored the last press

    DESCRIBE(Control, Component, _usable, _onceInHalfASecond, _graphic, _pressedLook, _unusableLook, _pressed,
             _released, SetUsable)
};

}
