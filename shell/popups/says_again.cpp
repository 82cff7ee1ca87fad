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
            return !button || button->_click.HasListener(); // else it only takes two quick taps for one
        }
    return false;
}

void SaysAgain::OnEnable()
{
    _quietSince = Time::Real();
    _unheard = 0;
    _taps.Forget();
}

/// On a button it speaks of that one, else of all that its canvas shows.
bool SaysAgain::IsCovered() const
{
    const auto button = Owner().GetAbove<Control>();
    return button ? !button->IsUsable() || !Hand::CanReach(button->Owner()) : Hand::IsCovered(Owner());
}

void SaysAgain::OnFrame()
{
    constexpr int Times = 3;
    _taps.Watch([] { return !IsOnControl(); });
    const bool isCovered = IsCovered(), isHeardOrCovered = isCovered || IsAnyHeard();
    if (Input::Pointer()._wentDown)
        _unheard = 0;
    if (_hand && (isCovered || Input::Pointer()._wentDown))
        _hand->Destroy();
    if (isHeardOrCovered)
        _taps.Forget();
    if (isHeardOrCovered || AnyFingerActs())
        _quietSince = Time::Real();
    const bool isIdle = _unheard < Times && Time::Real() - _quietSince >= _patience * float(1 << _unheard);
    if (!isIdle && !_taps.IsLost())
        return;
    _taps.Forget();
    ++_unheard;
    PlayAnyway(*Get<Speaker>(), Get<Speaker>()->GetClip());
    if (_there && !_hand)
        _hand = &Copy(*Packed("Kit/TapHand"), _there.Get());
}
