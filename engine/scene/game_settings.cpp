#include "game_settings.h"
#include "time.h"
#include <vector>

namespace engine {

static Restorable* first = nullptr;
Restorable::Restorable(Action (*keep)()) : _keep(keep), _next(first) { first = this; }

void GameSettings::Note()
{
    std::vector<Action> all;
    for (const Restorable* each = first; each; each = each->_next)
        all.push_back(each->_keep());
    _restore = [all] {
        for (const Action& restore : all)
            restore();
    };
}
void GameSettings::Restore()
{
    if (const Action restore = static_cast<Action&&>(_restore))
        restore();
}

static const Restorable time{[]() -> Action {
    return [scale = Time::Scale, step = Time::PhysicsStep, most = Time::MostInAFrame, rate = Time::FrameRate] {
        Time::Scale = scale;
        Time::PhysicsStep = step;
        Time::MostInAFrame = most;
        Time::FrameRate = rate;
    };
}};

}
