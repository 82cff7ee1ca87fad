#pragma once
#include "engine/core.h"
#include "engine/physics/contact.h"
#include "engine/scene/needed.h"

namespace airplane_runner {

/// Base of everything that drifts past the plane. It is destroyed when it meets the object "Destroyer", which is beyond
/// the left edge of the screen.
class Drifting : public Component, public HearsTrigger {
protected:
    void OnFrame() override;
    Point _velocity{-4, 0};

private:
    void HearTriggerEnter(const Contact& contact) override;

    DESCRIBE(Drifting, Component, _velocity)
};

/// A coin, a heart or a power-up. The plane recognises each kind by the object's name.
class Pickup final : public Drifting {
    void OnPhysicsStep() override;

    DESCRIBE(Pickup, Drifting)
};

/// A rock or an enemy. Some obstacles also move up and down, and these drift faster during a power-up. The others are
/// meant to keep their speed.
class Obstacle final : public Drifting {
public:
    void Hurt() { --_hp; }

private:
    void OnCreate() override;
    void OnPhysicsStep() override;
    void Patrol();
    void Death();

    float _lowest = 0, _highest = 0;
    float _patrolChance = 0;
    int _hp = 2;
    int _points = 0; // the points that the child gets for shooting it down
    Needed<Object> _figure;
    Picture _damaged;
    bool _patrols = false, _goesDown = true;

    DESCRIBE(Obstacle, Drifting, _lowest, _highest, _patrolChance, _hp, _points, _figure, _damaged)
};

/// A layer of the background. Its picture repeats after `_distance`.
class QSParallexController final : public Component {
    void OnFrame() override;
    float _speed = 0;
    int _distance = 8;
    float _flown = 0; // how far the plane had flown at the last frame

    DESCRIBE(QSParallexController, Component, _speed, _distance)
};

/// Turns its object all the time.
class Rotator final : public Component {
    void OnFrame() override;
    Point3 _axis{0, 0, 1};
    float _speed = 0; // degrees a second

    DESCRIBE(Rotator, Component, _axis, _speed)
};

}
