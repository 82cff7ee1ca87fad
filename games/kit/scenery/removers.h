#pragma once
#include "engine/core.h"

namespace GameKit {

/// Destroys its object after a time.
class RemoveAfter final : public Component {
    void OnStart() override;
    float _removeAfter = 1;
    Name _removeAnimation;     // name of the animation that plays just before the object is destroyed
    Ref<Object> _removeEffect; // an effect, such as dust, that appears where the object was
    bool _keepBetweenScenes = false;

    DESCRIBE(RemoveAfter, Component, _removeAfter, _removeAnimation, _removeEffect, _keepBetweenScenes)
};

/// Destroys its object once the object "CameraOrbit" has moved past it by more than _distance, in the direction of
/// larger x.
class RemoveAfterDistance final : public Component {
    void OnStart() override { _camera = FindObject("CameraOrbit"); }
    void OnFrame() override;
    float _distance = 20;
    Ref<Object> _camera;

    DESCRIBE(RemoveAfterDistance, Component, _distance)
};

/// Destroys its object once the main camera has moved past it by more than _destroyAfterDistance, in the direction of
/// larger z. This is only checked every _checkTime seconds.
class DestroyAfterDistance final : public Component {
    void OnStart() override;
    float _destroyAfterDistance = 10;
    float _checkTime = 5;

    DESCRIBE(DestroyAfterDistance, Component, _destroyAfterDistance, _checkTime)
};

}
