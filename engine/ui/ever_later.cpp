#include "engine/ui/ever_later.h"
#include <algorithm>

namespace engine {

bool EverLater::IsTime(float patience)
{
    if (_told == _last || Time::UnscaledNow() < _since + patience * float(1 << _told))
        return false;
    ++_told;
    Wait();
    return true;
}

void EverLater::Return(int least, int most)
{
    _told = std::clamp(_told, least, most);
    _last = _told + Times;
}

}
