#pragma once
#include "engine/scene/needed.h"
#include "engine/sound/clip.h"
#include "games/fisherman/fish.h"
#include "games/fisherman/rope_generator.h"

namespace engine {
class Animator;
}

namespace fisherman {

/// The hook. It is thrown, sinks into the water, and is pulled back.
class ShootHook final : public Component, public HearsTrigger {
public:
    enum class State { OnTheRod, MidAir, UnderWater, Back, Free };

    void BeginHold();
    void FingerUp();
    void PoolingBack(); // pulls the hook back, even if no finger is on the screen
    State GetState() const { return _state; }

    Needed<Bait> _bait;
    Needed<RopeGenerator> _rope;

private:
    void OnPhysicsStep() override;
    void OnFrame() override;
    void HearTriggerEnter(const Contact& contact) override { EnterWater(contact, -0.5f); }
    void HearTriggerLeave(const Contact& contact) override { EnterWater(contact, 0.2f); }
    void EnterWater(const Contact& contact, float dir);
    void Throw();
    void Strain();
    void Reel();
    void Fly();
    void LandFish();
    void MoveBy(Point way);
    void ShowSwing();

    // Moves the fisherman. The longer the animation "Prepare" has played, the stronger the throw.
    Needed<Animator> _swing;
    Clip _blop, _escapeSound, _landSound;
    Point _direction{-1, 1};
    Point _g{0, -1};
    float _backSpeed = 0.05f; // how many seconds it takes to reel in one link of the line
    float _fightForce = 1;
    float _minX = -9.28f, _maxX = 21.86f, _minY = -13.9f, _maxY = 15;

    State _state = State::Free;
    bool _holdFinger = false;
    Point _movement;
    // Times in seconds.
    // _flown: how long the hook has been in the air.
    // _reeled: how long it has taken so far to reel in the present link of the line. Each link takes _backSpeed.
    // _ropeTension: how long the child has been pulling a fish without a pause.
    float _flown = 0, _reeled = 0, _ropeTension = 0;
    float _paleness = 1; // the fishing line's colour: white at 1, red at 0
    Ref<Job> _lettingOut;

    DESCRIBE(ShootHook, Component, _bait, _rope, _swing, _blop, _escapeSound, _landSound, _direction, _g, _backSpeed,
             _fightForce, _minX, _maxX, _minY, _maxY, BeginHold, FingerUp, PoolingBack)
};

}
