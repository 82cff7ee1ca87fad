#include "engine/core.h"

namespace GameKit {

/// Turns its object for as long as it is switched on.
class Rotate final : public Component {
    void OnFrame() override
    {
        Owner().SetRotation(Owner().Rotation() * Turn::ByAngles(_direction * (_speed * Time::Frame())));
    }

    Point3 _direction{0, 0, 1};
    float _speed = 10; // degrees a second

    DESCRIBE(Rotate, Component, _direction, _speed)
};

COMPONENT(Rotate);

}
