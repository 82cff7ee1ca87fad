#include "engine/ui/taps_in_vain.h"
#include "engine/ui/finger_way.h"
#include "engine/ui/fingers.h"
#include "engine/ui/input.h"
#include "engine/ui/pointer.h"

namespace engine {

void TapsInVain::Watch(Function<bool()> isInVain, Function<const Object*()> onlyWantsTap)
{
    const PointerState& finger = Input::Pointer();
    if (finger._wentDown) {
        _from = finger._position;
        _isTouchInVain = isInVain();
        _onlyWantsTap = onlyWantsTap();
    }
    if ((finger._isDown || finger._wentUp) && Distance(finger._position, _from) >= DragBegins()) {
        if (IsFingerKept())
            // The thing can be dragged after all; IsFingerKept() only tells this until the thing is dropped.
            _onlyWantsTap = {};
        _isTouchInVain = _onlyWantsTap && !IsInside(Pointers::Topmost(finger._position),
                                                    _onlyWantsTap.Get()); // a finger that is still on it taps it
    }
    if (!finger._wentUp)
        return;
    _isTouchInVain |= _noted == Time::FrameNumber();
    _count = _isTouchInVain ? _count + 1 : 0;
    if (_count <= Enough)
        _next = Enough;
    if (_count == _next)
        _since = Time::UnscaledNow();
}

bool TapsInVain::IsTime()
{
    // Seconds to wait: the last touch may still be excused, or the child may go on drawing.
    constexpr double Soon = 1.2;
    if (_count < _next || Time::UnscaledNow() < _since + Soon)
        return false;
    NoteTold();
    return true;
}

}
