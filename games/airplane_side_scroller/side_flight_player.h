#pragma once
#include "engine/draw/effects/particles.h"
#include "engine/physics/contact.h"
#include "games/host/store/game_constants.h"

namespace airplane_side_scroller {

class SideFlightCheckpoint;
class SideFlightPickup;

/// The plane. Its engine pushes it in the direction of its nose. While a finger is on the screen, the nose turns
/// upwards. The plane loses life while it touches the ground, and regains it while the finger is down.
class SideFlightPlayer final : public Singleton<SideFlightPlayer>, public HearsCollision, public HearsTrigger {
public:
    void Restart(); // flies again from the start of the course
    void Crash();

    bool IsEngineOn() const { return _engineOn; }
    bool IsWaiting() const { return !_engineOn && _life > 0 && !_reachedGoal; }
    bool IsLifting() const { return _thrust; } // true as long as a finger is on the screen
    bool HasReachedGoal() const { return _reachedGoal; }

private:
    void OnCreate() override;
    void OnFrame() override;
    void OnPhysicsStep() override;
    void HearCollision(const Contact& contact) override;
    void HearTouching(const Contact& contact) override;
    void HearTriggerEnter(const Contact& contact) override;
    void StartEngine();
    void Throttle(float step);
    void Sink(float step);
    void RunDownPower(float step);
    void TurnBy(float degrees);
    void Collect(SideFlightPickup& pickup);
    void Reach(SideFlightCheckpoint& checkpoint);
    void Goal();
    Routine ResetWhenAtRest();
    void ResetProperties();

    float _gravityOn = 1, _gravityOff = 2; // gravity while the finger lifts the plane, and gravity at other times
    float _steeringAngle = 250;            // degrees a second
    float _collisionMultiplier = 10;       // life lost per second on the ground
    float _maxFlightHeight = 2;            // above this height the finger gives no lift
    float _engineVolume = 0.25f;
    Ref<Particles> _smoke;

    Point3 _startPosition;
    float _saveDrag = 0;
    bool _thrust = false, _engineOn = false, _reachedGoal = false;
    // How fast the nose turns downwards (_dropCounter) or upwards (_thrustCounter), from 0 to 1 (full speed).
    float _dropCounter = 0, _thrustCounter = 0;
    float _life = 1;
    float _enginePower = 1;
    double _nextPuff = 0;
    Ref<SideFlightCheckpoint> _checkpoint;
    int _checkPointStarCounter = 0; // stars taken since the last checkpoint; a crash takes them away

    DESCRIBE(SideFlightPlayer, Singleton<SideFlightPlayer>, _gravityOn, _gravityOff, _steeringAngle,
             _collisionMultiplier, _maxFlightHeight, _engineVolume, _smoke)
};

}
