#pragma once
#include "engine/physics/contact.h"
#include "engine/scene/needed.h"

namespace engine {
class Body3;
}

namespace BilliardGolf {

class AimLine;
class BilliardGolf_GameManager;
enum class GameState;

/// The ball. The child pulls it back and lets it go, as with a slingshot, once on each course. Then the ball drops into
/// the hole, stops somewhere else, or falls into the sea.
class PlayerController final : public Component, public HearsCollision, public HearsTrigger {
public:
    void PutAt(Point3 place); // puts the ball there, and stops it
    void Shoot(Point3 direction, float power);
    float FullDrag() const; // how far the child has to pull for full power, in screen units
    bool IsAiming() const { return isDragging; }
    bool CanShoot() const { return moveNumber > 0; }

private:
    void OnCreate() override;
    void OnFrame() override;
    void OnPhysicsStep() override;
    void HearCollision(const Contact& contact) override;
    void HearTriggerEnter(const Contact& contact) override;
    void OnGameStateChanged(GameState state);
    void ResetPhysics();

    void ReadFinger();
    void Dragging(Point to);
    void EndDrag(bool shoots);
    Point3 Aim() const;
    float Power() const;

    bool CheckPlayerDown();
    void Roll() const;
    Routine HandleHoleCollision(Point3 target);

    float maxForce = 100;      // the ball's speed at full power
    float maxForceOffset = 2;  // 2: pulling over half of the screen's diagonal gives full power; 3: over a third
    float sleepThreshold = 15; // a slow ball stops when its energy per unit of mass is less than this
    float bounciness = 0.5f;
    LayerMask platformMask;
    Needed<AimLine> aimLine;
    Ref<Object> _trail;
    /// The visible ball, which rolls. The physical body only slides, because spinning would bend its path.
    Needed<Object> _shell;

    Ref<BilliardGolf_GameManager> _game;
    Ref<Body3> rigid;
    Ref<Job> _sinking;
    Point startTouchPos, endTouchPos;
    bool isDragging = false;
    int moveNumber = 0; // shots left
    Point3 lastVelocity;

    DESCRIBE(PlayerController, Component, maxForce, maxForceOffset, sleepThreshold, bounciness, platformMask, aimLine,
             _trail, _shell)
};

}
