#pragma once
#include "core/extensions/delays.h"
#include "engine/draw/camera.h"

/// A moment for the last effects, then the outcome. The camera, which a game may have moved closer, goes back a little
/// later if the scene is still there. Until then the game can still stop the time.
inline void AfterTheGame(Component& host, Action report)
{
    PerformActionWithInstruction(host, RealSeconds(0.2f), std::move(report));
    PerformActionWithInstruction(host, RealSeconds(1.5f), [] {
        if (Camera* camera = Camera::Main())
            camera->_size = 5;
    });
}
