#include "activities/page/common/effects/jolts.h"

COMPONENT(Jolts);

void Pulse(Object& thing, float by, float seconds, int times)
{
    Tween::StopAll(thing);
    thing.SetScale(1);
    if (times != 0)
        Tween::ScaleTo(thing, by, seconds).Ease(Ease::SineInOut).ThereAndBack(times);
}
