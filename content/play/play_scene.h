#pragma once
#include "engine/core.h"
#include "shell/screens/scene_loaders.h"

namespace ContentPlayer {

/// The scene in which a content item plays, as an entry in SceneManager's stack of open scenes.
struct PlayScene : ContentScene {
    PlayScene(std::string sceneName, const Object& player) : ContentScene(std::move(sceneName)), _player(player.Id()) {}
    const LifeId _player;
};

}
