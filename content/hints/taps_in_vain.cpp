#include "content/hints/taps_in_vain.h"
#include "engine/ui/finger_way.h"
#include "engine/ui/input.h"

void TapsInVain::Watch(Function<bool()> isInVain)
{
    const PointerState& finger = Input::Pointer();
    if (finger._wentDown) {
        _from = finger._position;
        _isOne = isInVain();
    }
    if (finger._isDown || finger._wentUp)
        _isOne = _isOne && Distance(finger._position, _from) < DragBegins(); // else it draws, or drags
    if (finger._wentUp)
        _count = _isOne ? _count + 1 : 0;
}
