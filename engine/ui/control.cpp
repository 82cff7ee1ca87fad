#include "engine/ui/control.h"
#include "engine/draw/shape.h"
#include "engine/ui/canvas.h"
#include "engine/ui/finger_way.h"
#include "engine/ui/fingers.h"
#include "engine/ui/image.h"
#include "engine/ui/second_tap.h"

namespace engine {

void Control::SetUsable(bool usable)
{
    _usable = usable;
    ShowState();
}

bool Control::IsUsable() const { return _usable && IsOn() && IsShown() && CanvasGroup::IsUsable(Owner()); }

void Control::ShowStates(const Object& below)
{
    for (int i = 0; auto* control = static_cast<Control*>(below.GetOf(Described::TypeOf<Control>(), i)); ++i)
        control->ShowState();
    for (size_t i = 0; i < below.ChildCount(); ++i)
        ShowStates(below.Child(i));
}

void Control::OnEnable() { ShowState(); }
void Control::OnDisable()
{
    _isPressed = _isOver = false;
    ShowState();
}

// ---- touches ----

bool Control::IgnoresTap() const { return _onceInHalfASecond && _heardLastPress && SecondTap::Repeats(Owner()); }

void Control::HearDown(const PointerEvent&)
{
    _heardLastPress = IsUsable();
    if (!_heardLastPress)
        return;
    _isPressed = _isOver = true;
    if (_released.HasListener()) // such as a pedal, which acts for as long as it is held
        KeepFinger();
    ShowState();
    _pressed.Raise();
}
void Control::HearUp(const PointerEvent&)
{
    if (!_isPressed || Fingers::AnotherPresses(Owner()))
        return;
    _isPressed = false;
    ShowState();
    _released.Raise();
}
void Control::HearEnter(const PointerEvent&)
{
    _isOver = true;
    ShowState();
}
void Control::HearLeave(const PointerEvent&)
{
    _isOver = Fingers::AnotherPresses(Owner());
    ShowState();
}

// ---- looks ----

/// Greys a control's shape, or gives it back its colours. Texts and pictures directly on the shape change with it.
static void SetGreyed(Shape& face, bool greyed)
{
    if (greyed == face.IsGreyed())
        return;
    face.SetGreyed(greyed);
    for (size_t i = 0; i < face.Owner().ChildCount(); ++i)
        if (auto mark = face.Owner().Child(i).Get<Graphic>(); mark && !face.Owner().Child(i).Get<Control>())
            mark->SetStateTint(greyed ? Colour{1, 1, 1, 0.6f} : Colour{});
}

void Control::ShowState()
{
    Graphic* graphic = _graphic ? _graphic.Get() : Get<Graphic>();
    if (!graphic)
        return;
    const bool greyed = IsShown() && !IsUsable(), sunk = _isPressed && _isOver;
    const StateLook* look = greyed ? &_unusableLook : sunk ? &_pressedLook : nullptr;
    auto* shape = dynamic_cast<Shape*>(graphic);
    if (shape && shape->_asleep) {
        // If _unusableLook is opaque, it was chosen on purpose. Then it is shown instead of the grey.
        SetGreyed(*shape, greyed && _unusableLook._tint._a < 1);
        if (shape->IsGreyed())
            look = nullptr;
    }
    graphic->SetStateTint(look ? look->_tint : Colour{});
    if (auto* image = dynamic_cast<Image*>(graphic))
        image->ShowInstead(look ? look->_picture : Picture{});
    if (shape)
        SinkTo(*shape, shape->_lip * (greyed ? 1 : sunk ? SunkPart : 0)); // what can't be pressed lies flat
}

/// Shows the control's shape `depth` units lower, as if pressed down onto its darker lower edge. Child objects, such as
/// a label, move with the shape.
void Control::SinkTo(Shape& face, float depth)
{
    if (depth == _sunk)
        return;
    face.SetSunk(depth);
    for (size_t i = 0; i < face.Owner().ChildCount(); ++i) {
        Object& child = face.Owner().Child(i);
        child.SetPosition(child.Position() + Point3{0, _sunk - depth, 0});
    }
    _sunk = depth;
}

}
