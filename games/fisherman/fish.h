#pragma once
#include "engine/physics/body.h"
#include "engine/physics/contact.h"
#include "engine/scene/needed.h"

namespace fisherman {

/// One kind of fish.
struct FishData {
    float _weight = 1.25f; // the average, in kilograms
    float _speed = 50;
    int _coinPerKG = 1;
    DESCRIBE_RECORD(FishData, _weight, _speed, _coinPerKG)
};

/// A fish. Its position is that of its mouth.
class FishController final : public Component, public HearsCollision {
public:
    float Weight() const { return _myWeight; }
    int Coins() const { return int(_myWeight * float(_stats._coinPerKG)); }

    void SwimTo(Object& bait);
    void SwimOff(); // the fish swims away, even if it is on the hook
    void HookOn(Body& hook);
    void Land();

private:
    enum class State { Swim, Bait, Fight };

    void OnCreate() override;
    void OnStart() override { Start(Wander()); }
    void OnPhysicsStep() override;
    void HearCollision(const Contact&) override { _direction._x = -_direction._x; }
    Routine Wander();
    void NewDirection();
    void Face(bool right);

    FishData _stats;
    Needed<Object> _figure;
    State _state = State::Swim;
    float _myWeight = 0, _speedOffset = 0;
    Point _direction{1, 0};
    bool _swimRight = true;
    Ref<Object> _target;

    DESCRIBE(FishController, Component, _stats, _figure)
};

/// The bait. It attracts the fish in its area, and the first fish that reaches it is caught on the hook.
class Bait final : public Component, public HearsTrigger {
public:
    Ref<FishController> _hatchedFish;

private:
    void OnStart() override;
    void HearTriggerEnter(const Contact& contact) override;
    void HearTriggerLeave(const Contact& contact) override;
    void TryToBait();
    void Catch(Ref<FishController> fish);

    std::vector<Ref<FishController>> _fishes;

    DESCRIBE(Bait, Component)
};

}
