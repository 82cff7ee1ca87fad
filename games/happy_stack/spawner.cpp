#include "games/happy_stack/spawner.h"
#include "core/extensions/collections.h"
#include "engine/draw/camera.h"
#include "games/happy_stack/game_manager.h"
#include <algorithm>
#include <utility>

namespace HappyStackGame {

COMPONENT(Spawner);

void Spawner::OnStart()
{
    _level = size_t(NearestPlace(GameStore::GetInt(LevelKey), levels.size()));
    Camera::Main()->_background = levels.at(_level).backgroundColor;
}

void Spawner::Begin()
{
    After(0.5f, [this] {
        obj.emplace_back(&Copy(*levelprefab.at(_level), &Owner()))->Show();
        SpawnNew();
    });
}

void Spawner::SpawnNew()
{
    const Object& shape = *shapes.at(size_t(levels.at(_level).shapes.at(current++)));
    currentShape = obj.emplace_back(&CopyTo(shape, &Owner(), spawner->Position(), shape.Rotation()));
}

void Spawner::NewAfterDelay()
{
    if (current < levels.at(_level).shapes.size())
        After(delay, [this] { SpawnNew(); });
    else
        Get<GameManager>()->StartCountdown();
}

void Spawner::Clear()
{
    StopAll();
    for (const Ref<Object>& made : std::exchange(obj, {}))
        if (made) {
            Burst("Stars", *made);
            made->Destroy();
        }
}

void Spawner::RandomColors()
{
    for (Level& level : levels) {
        float channels[] = {ColorValue(), ColorValue(), ColorValue()};
        if (Random::Chance(0.5f))
            channels[Random::Whole(0, 3)] = 1;
        level.backgroundColor = {channels[0], channels[1], channels[2], 1};
    }
}

}
