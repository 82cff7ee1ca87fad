#include "shell/popups/says_again.h"
#include "engine/scene/data.h"
#include "engine/sound/speaker.h"
#include "engine/sound/speech.h"
#include "engine/ui/button.h"
#include "engine/ui/devices/hand.h"
#include "engine/ui/finger_way.h"
#include "engine/ui/input.h"

COMPONENT(SaysAgain);

static bool IsOnControl()
{
    for (const Object* touched = Input::UiBelow(); touched; touched = touched->Parent())
        if (const Control* control = touched->Get<Control>(); control && control->IsUsable()) {
            const Button* button = touched->Get<Button>();
            return !button || button->_click.HasListener(); // a button without a listener does nothing
        }
    return false;
}

void SaysAgain::OnEnable()
{
    _idle = {};
    _taps.Forget();
}

/// Returns true if another screen covers this component's object. If the object is a button or part of a button,
/// returns true whenever the child can't tap the button.
bool SaysAgain::IsCovered() const
{
    const auto button = Owner().GetAbove<Control>();
    return button ? !button->IsUsable() || !Hand::CanReach(button->Owner()) : Hand::IsCovered(Owner());
}

void SaysAgain::OnFrame()
{
    _taps.Watch([] { return !IsOnControl(); });
    const bool isTouched = Input::Pointer()._wentDown, isCovered = IsCovered();
    if (isTouched)
        _idle = {};
    if (_hand && (isCovered || isTouched))
        _hand->Destroy();
    if (isCovered || IsAnyPlaying()) {
        _idle.Wait();
        return _taps.Forget();
    }
    if (AnyFingerActs())
        _idle.Wait();
    if (!_taps.IsLost() && !_idle.IsTime(_patience))
        return;
    _taps.Forget();
    PlayAnyway(*Get<Speaker>(), Get<Speaker>()->GetClip());
    if (_there && !_hand)
        _hand = &Copy(*Packed("Kit/TapHand"), _there.Get());
}
