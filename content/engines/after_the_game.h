#pragma once
#include "core/extensions/delays.h"
#include "engine/draw/camera.h"

/// Calls `report` after a short pause, so that the child sees the game's last effects. A little later it resets the
/// camera, which the game may have moved closer. Both pauses are in real time, as the game may have stopped game time.
inline void AfterTheGame(Component& host, Action report)
{
    PerformActionWithInstruction(host, RealSeconds(0.2f), std::move(report));
    PerformActionWithInstruction(host, RealSeconds(1.5f), [] {
        if (Camera* camera = Camera::Main())
            camera->_size = 5;
    });
}
