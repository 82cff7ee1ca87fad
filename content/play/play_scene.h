#pragma once
#include "engine/core.h"
#include "shell/screens/scene_loaders.h"

namespace ContentPlayer {

/// The step on the child's way where a content item plays.
struct PlayScene : ContentScene {
    PlayScene(std::string sceneName, const Object& player) : ContentScene(std::move(sceneName)), _player(player.Id()) {}
    const LifeId _player;
};

}
