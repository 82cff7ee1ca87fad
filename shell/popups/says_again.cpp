#include "shell/popups/says_again.h"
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

bool SaysAgain::IsHeardOrCovered() const { return DoesAnybodySpeak() || Hand::IsCovered(Owner()); }

void SaysAgain::OnFrame()
{
    constexpr float Patience = 10; // seconds; each time it doubles
    constexpr int Times = 3;
    if (Input::Pointer()._wentDown) {
        _tapsInVain = IsOnControl() ? 0 : _tapsInVain + 1;
        _unheard = 0;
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
    Get<Speaker>()->Play();
}
