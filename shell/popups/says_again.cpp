#include "shell/popups/says_again.h"
#include "engine/scene/data.h"
#include "engine/sound/speaker.h"
#include "engine/sound/speech.h"
#include "engine/ui/control.h"
#include "engine/ui/devices/hand.h"
#include "engine/ui/finger_way.h"
#include "engine/ui/input.h"

COMPONENT(SaysAgain);

static bool IsOnControl()
{
    for (const Object* touched = Input::UiBelow(); touched; touched = touched->Parent())
        if (const Control* control = touched->Get<Control>(); control && control->IsUsable())
            return true;
    return false;
}

void SaysAgain::OnEnable()
{
    _quietSince = Time::Real();
    _unheard = _tapsInVain = 0;
}

/// On a button it speaks of that one, else of all that its canvas shows.
bool SaysAgain::IsHeardOrCovered() const
{
    if (IsAnyHeard([](const Speaker&) { return true; }))
        return true;
    const auto button = Owner().GetAbove<Control>();
    return button ? !button->IsUsable() || !Hand::CanReach(button->Owner()) : Hand::IsCovered(Owner());
}

void SaysAgain::OnFrame()
{
    constexpr float Patience = 10; // seconds; each time it doubles
    constexpr int Times = 3;
    if (Input::Pointer()._wentDown) {
        _tapsInVain = IsOnControl() ? 0 : _tapsInVain + 1;
        _unheard = 0;
        if (_hand)
            _hand->Destroy();
    }
    if (AnyFingerActs() || IsHeardOrCovered()) {
        _quietSince = Time::Real();
        return;
    }
    const bool isIdle = _unheard < Times && Time::Real() - _quietSince >= Patience * float(1 << _unheard);
    if (!isIdle && _tapsInVain < Times)
        return;
    _tapsInVain = 0;
    ++_unheard;
    SayTask(*Get<Speaker>(), Get<Speaker>()->GetClip());
    if (_there && !_hand)
        _hand = &Copy(*Packed("Kit/TapHand"), _there.Get());
}
