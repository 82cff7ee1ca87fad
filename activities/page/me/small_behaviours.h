#pragma once
#include "engine/core.h"
#include "engine/physics/contact.h"

namespace me {

class DragTooth;

/// Lets its object fly off the screen to one side, in an arc.
class MoveCurved final : public Component {
public:
    void StartMoving();

    DESCRIBE(MoveCurved, Component, StartMoving)
};

/// The pupil of an eye. It looks at the toothbrush while the child drags the brush.
class EyeballLook final : public Component {
    void OnStart() override { center = Owner().Position(); }
    void OnFrame() override;

    Ref<DragTooth> reference;
    float factor = 0.25f, limit = 0.08f;
    Point3 center;

    DESCRIBE(EyeballLook, Component, reference, factor, limit)
};

/// Watches the area of its own object. When an object tagged "Collider" leaves this area, isOut becomes true.
class CheckCollision final : public Component, public HearsTrigger {
public:
    void HearTriggerLeave(const Contact& contact) override { isOut |= contact._tag == "Collider"; }

    bool isOut = false;

    DESCRIBE(CheckCollision, Component)
};

/// Follows another object with a delay.
class uitrail final : public Component {
    void OnFrame() override;

    float speed = 1;
    Ref<Object> target;

    DESCRIBE(uitrail, Component, speed, target)
};

}
