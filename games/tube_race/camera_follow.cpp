#include "engine/core.h"
#include "engine/ui/input.h"

namespace tube_race {

/// Stays behind and above its target. It swings in slowly until the child first steers.
class CameraFollow final : public Component {
    void OnStart() override { Start(SwitchAngle()); }

    Routine SwitchAngle()
    {
        const float original = _rotationDamping;
        _rotationDamping = 0.1f;
        co_await Seconds(_startDelay);
        co_await Until([] { return Input::Pointer()._wentDown || Input::Stick()._x != 0; });
        _rotationDamping = original;
    }

    void OnLateFrame() override
    {
        if (!_camTarget)
            return;
        const Point3 target = _camTarget->WorldPosition();
        const float yaw =
            LerpAngle(Owner().Angles()._y, _camTarget->WorldRotation().Angles()._y, _rotationDamping * Time::Frame());
        Point3 place = target - TurnAround({0, 1, 0}, yaw) * Point3{0, 0, _distance};
        place._y = Lerp(Owner().Position()._y, target._y + _height, _heightDamping * Time::Frame());
        Owner().SetPosition(place);
        Owner().SetRotation(TurnTo(target - place));
    }

    Ref<Object> _camTarget;
    float _startDelay = 0;
    float _distance = 6, _height = 5;
    float _heightDamping = 0.5f, _rotationDamping = 1;

    DESCRIBE(CameraFollow, Component, _camTarget, _startDelay, _distance, _height, _heightDamping, _rotationDamping)
};

COMPONENT(CameraFollow);

}
