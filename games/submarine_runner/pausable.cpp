#include "games/submarine_runner/pausable.h"
#include "engine/draw/sprite.h"
#include "engine/physics/collider.h"
#include "games/host/controls/mini_game_tutorial_manager.h"

namespace submarine_runner {

Routine Pausable::During(float seconds, Function<void(float)> step)
{
    for (float passed = 0; passed < seconds;) {
        co_await NextFrame();
        if (_paused)
            continue;
        passed += Time::Frame();
        if (step)
            step(std::min(passed / seconds, 1.0f));
    }
}

bool IsTutorialDone() { return MiniGameTutorialManager::_instance && MiniGameTutorialManager::_instance->IsDone; }

void SetPresent(Object& part, bool isPresent)
{
    if (auto sprite = part.Get<Sprite>())
        sprite->SwitchOn(isPresent);
    if (auto collider = part.Get<Collider>())
        collider->SwitchOn(isPresent);
    for (const char* name : {"Trail", "TorpedoFire"})
        if (Object* child = part.Find(name))
            child->SetShown(isPresent);
}

}
