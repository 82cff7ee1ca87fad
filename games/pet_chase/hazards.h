#pragma once
#include "engine/physics/contact.h"
#include "engine/scene/needed.h"
#include "games/pet_chase/building.h"

namespace pet_chase {

class PetChaseGameManager;

/// A pet. It runs on the spot, while the road moves along below. When a gap in the road comes, the pet falls.
class DogCat final : public Component {
public:
    void Die(); // makes the pet disappear in a puff of stars

private:
    void OnLateFrame() override;
    void Leave(const Object& effect);

    float _checkRadius = 0.3f, _fallForce = 600;
    LayerMask _layerMask;
    Needed<Object> _stars;
    Ref<Object> _splash, _dust;
    Ref<PetChaseGameManager> _manager;
    bool _hasLeft = false;

    DESCRIBE(DogCat, Component, _checkRadius, _fallForce, _layerMask, _splash, _stars, _dust, _manager)
};

/// A hazard: a pet that touches it is out of the game. If the hazard has a spot for an item, the child can protect the
/// pets by placing the item there.
class TriggerDead_petchase : public Component, public HearsTrigger {
public:
    void HearTriggerEnter(const Contact& contact) override;

protected:
    bool IsDisarmed() const { return _buildTarget && _buildTarget->HasItem(); }

private:
    Ref<BuildTargetPoint_petchase> _buildTarget;

    DESCRIBE(TriggerDead_petchase, Component, _buildTarget)
};

/// A train that crosses the road again and again. When the child has placed a railway switch in front of it, the train
/// turns round there and leaves.
class TrainController_petchase final : public TriggerDead_petchase {
    void OnStart() override { Start(Drive()); }
    Routine Drive();
    bool IsAtSetSwitch(float before) const;

    float _bounds = 15, _speed = 10, _rotateSpeed = 240, _switchPointX = 7;

    DESCRIBE(TrainController_petchase, TriggerDead_petchase, _bounds, _speed, _rotateSpeed, _switchPointX)
};

/// A vehicle that is dangerous for the pets. It keeps its wheels on the ground, even on a slope.
class AlignToGround_petchase final : public TriggerDead_petchase {
    void OnLateFrame() override;
    Point3 GroundBelow(const Object& object) const;

    LayerMask _layerMask;
    Needed<Object> _front, _back;
    float _rotationSensitivity = 20;

    DESCRIBE(AlignToGround_petchase, TriggerDead_petchase, _layerMask, _front, _back, _rotationSensitivity)
};

/// Drives its object along the x axis. At the end of the way, the object starts again from the other end.
class PetChaseMoveCars final : public Component {
    void OnFrame() override;
    float _speed = 6, _range = 30;

    DESCRIBE(PetChaseMoveCars, Component, _speed, _range)
};

/// A truck that stands still until Move is called. Then it drives away, faster and faster.
class MoveTruck_petchase final : public Component {
public:
    void Move() { _moving = true; }

private:
    void OnFrame() override;
    float _speed = 4, _acceleration = 1.5f;
    Needed<Object> _trailer;
    bool _moving = false;

    DESCRIBE(MoveTruck_petchase, Component, _speed, _acceleration, _trailer, Move)
};

}
