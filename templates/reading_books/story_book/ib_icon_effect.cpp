#include "templates/reading_books/story_book/ib_icon_effect.h"
#include "engine/motion/tween.h"

namespace story_book {

COMPONENT(IBIconEffect);

void IBIconEffect::StartEffect()
{
    Stop(_pulse);
    if (IsShown())
        _pulse = Start(Pulse());
}

void IBIconEffect::StopEffect()
{
    Stop(_pulse);
    Tween::StopAll(Owner());
    Owner().SetScale(_from);
}

Routine IBIconEffect::Pulse()
{
    co_await Seconds(delay);
    for (;;) {
        co_await ScaleTo(_to);
        co_await ScaleTo(_from);
    }
}

Routine IBIconEffect::ScaleTo(float scale)
{
    if (_alongX)
        Tween::ScaleX(Owner(), scale, _duration);
    if (_alongY)
        Tween::ScaleY(Owner(), scale, _duration);
    co_await Seconds(_duration);
}

}
