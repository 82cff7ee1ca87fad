#pragma once
#include "engine/scene/event.h"
#include "engine/ui/pointer.h"

namespace engine {

class Graphic;
class Shape;

/// How a control shows its state. Tints multiply its graphic's own.
struct StateLook {
    Colour _tint;
    Picture _picture; // none: the graphic's own
    DESCRIBE_RECORD(StateLook, _tint, _picture)
};

/// What buttons, toggles, sliders and fields share: usable or greyed, pressed or not.
class Control : public Component, public HearsDown, public HearsUp, public HearsEnter, public HearsLeave {
public:
    void SetUsable(bool usable);
    bool IsUsable() const; // and shown, switched on, in usable groups
    bool IsPressed() const { return _isPressed; }

    bool _usable = true;
    /// Two and three quick taps do its work once. For what pays, turns pages, starts, stops, sends or deletes.
    bool _onceInHalfASecond = false;
    bool IsResting() const; // a tap now would only repeat the last one

    Ref<Graphic> _graphic; // that shows the state; none: the object's own
    StateLook _pressedLook{{0.92f, 0.92f, 0.92f, 1}, {}};
    StateLook _unusableLook{{0.8f, 0.82f, 0.86f, 0.55f}, {}};
    Event<> _pressed;  // the finger came down here
    Event<> _released; // ... and has left the screen, wherever that was

    void HearDown(const PointerEvent& event) override;
    void HearUp(const PointerEvent& event) override;
    void HearEnter(const PointerEvent& event) override; // it looks pressed only while the finger is on it
    void HearLeave(const PointerEvent& event) override;

    static void ShowStates(const Object& below); // after a group has changed

protected:
    void OnEnable() override;
    void OnDisable() override;
    virtual void ShowState();

private:
    void SinkTo(Shape& face, float depth);
    static constexpr float SunkPart = 0.75f; // of the lip
    float _sunk = 0;
    bool _isPressed = false;
    bool _isOver = false;
    bool _heardLastPress = false; // it was usable then

    DESCRIBE(Control, Component, _usable, _onceInHalfASecond, _graphic, _pressedLook, _unusableLook, _pressed,
             _released, SetUsable)
};

}
