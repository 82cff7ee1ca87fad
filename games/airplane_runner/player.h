#pragma once
#include "engine/core.h"
#include "engine/physics/contact.h"
#include "engine/scene/needed.h"

namespace airplane_runner {

/// The plane. It only moves up and down; the background and the obstacles move past it.
class Player final : public Component, public HearsCollision, public HearsTrigger {
public:
    float Flown() const { return _pos; }
    void Die();

    bool _powerUpOn = false; // true for a few seconds after each power-up: a bubble protects the plane from all hits
    bool _ignoreDead = false;

private:
    void OnCreate() override { _lane = Owner().Position()._x; }
    void OnFrame() override;
    void OnPhysicsStep() override;
    void HearCollision(const Contact& contact) override;
    void HearTriggerEnter(const Contact& contact) override;
    void Flap();
    void Blink();
    void SettleHit();
    void Collect(Object& pickup, int points, int& counter);
    Routine PowerUp();
    void OnExplode();

    Point _jumpForce{0, 300};
    /// A speed with two uses: Flown() grows at this speed, and the plane is fully tilted when it climbs or falls at
    /// least this fast.
    float _divVelocity = 1;
    float _powerUpVelocity = 0.35f;
    Needed<Object> _playerDead, _explosion; // originals to copy
    Needed<Object> _figure, _bubble;

    float _lane = 0, _pos = 0;
    bool _keyPress = false;
    int _blinksLeft = 0;

    DESCRIBE(Player, Component, _jumpForce, _divVelocity, _powerUpVelocity, _playerDead, _explosion, _figure, _bubble,
             _ignoreDead, OnExplode)
};

/// The falling plane that replaces Player after its last hit.
class PlayerDead final : public Component {
    void OnStart() override;

    DESCRIBE(PlayerDead, Component)
};

}
