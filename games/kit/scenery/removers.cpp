#include "games/kit/scenery/removers.h"
#include "engine/draw/camera.h"
#include "engine/motion/animation.h"

namespace GameKit {

COMPONENT(RemoveAfter);
COMPONENT(RemoveAfterDistance);
COMPONENT(DestroyAfterDistance);

void RemoveAfter::OnStart()
{
    After(_removeAfter, [this] {
        if (_removeEffect)
            CopyTo(*_removeEffect, Owner().Parent(), Owner().Position());
        Destroy();
    });
    if (auto animation = Get<Animation>(); animation && _removeAnimation != Name())
        After(_removeAfter - animation->Length(_removeAnimation),
              [this] { Get<Animation>()->PlayClip(_removeAnimation); });
    if (_keepBetweenScenes)
        Owner().SurviveScenes();
}

void RemoveAfterDistance::OnFrame()
{
    if (_camera && Owner().WorldPosition()._x < _camera->WorldPosition()._x - _distance)
        Destroy();
}

void DestroyAfterDistance::OnStart()
{
    Every(_checkTime, [this] {
        const Camera* camera = Camera::Main();
        if (camera && camera->Owner().WorldPosition()._z > Owner().WorldPosition()._z + _destroyAfterDistance)
            Destroy();
    });
}

}
