#pragma once
#include "engine/core.h"
#include "shell/screens/scene_loaders.h"

namespace ContentPlayer {

/// An entry in SceneManager's stack of open scenes: the scene in which a content item is played.
struct PlayScene : ContentScene {
    PlayScene(std::string sceneName, const Object& player) : ContentScene(std::move(sceneName)), _player(player.Id()) {}
    const LifeId _player;
};

}
