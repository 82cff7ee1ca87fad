#pragma once
#include "engine/draw/effects/particles.h"
#include "engine/draw/sprite.h"
#include "engine/physics/contact.h"
#include "engine/scene/needed.h"
#include "games/host/store/game_constants.h"
#include "games/kit/named.h"

namespace airplane_side_scroller {

using GameKit::IsNamed;

/// The effects of this game, such as smoke. The object with the SideFlightFXController has a child object for each
/// effect, in the order of this list.
enum class Effect { Crash, Puff, Pickup, GhostSmoke, Checkpoint, GhostCrash, GhostStart };

class SideFlightFXController final : public Singleton<SideFlightFXController> {
public:
    void Play(Effect effect, Point3 at) const;
    void Emit(Effect effect, Point3 at, int count) const;

private:
    Particles& MovedTo(Effect effect, Point3 at) const;

    DESCRIBE(SideFlightFXController, Singleton<SideFlightFXController>)
};
inline SideFlightFXController& Effects() { return *SideFlightFXController::instance(); }

/// A flag, or the goal. Its child objects are the stars and birds up to the next flag.
class SideFlightCheckpoint final : public Component {
public:
    void Activate();
    void Reset(Object& plane); // brings back its stars and birds, and puts the plane here
    void Disable();

private:
    void EndFX() const;
    Point3 ResetPlace() const { return Owner().WorldPosition() + _resetPosition; }
    Needed<Sprite> _flag;
    Picture _activeSprite;
    Point _resetPosition;
    int _fxIndex = int(Effect::Checkpoint); // negative: no effect

    DESCRIBE(SideFlightCheckpoint, Component, _flag, _activeSprite, _resetPosition, _fxIndex)
};

enum class PickupType { Star, Speed };
DESCRIBE_ENUM(PickupType, Star, Speed)

class SideFlightPickup final : public Component {
public:
    bool IsStar() const { return _type == PickupType::Star; }
    void PickMeUp();

    float _boostPower = 500;
    float _enginePower = 3;

private:
    void Disable() { Hide(); }
    PickupType _type = PickupType::Star;

    DESCRIBE(SideFlightPickup, Component, _type, _boostPower, _enginePower, Disable)
};

/// A bird that sits until the plane comes near. Then it flies off in the direction that it faces.
class SideFlightBird final : public Component {
public:
    void Activate();

private:
    void OnCreate() override;
    void OnFrame() override;
    void Reset();
    void Sit();
    float _flightSpeed = 6;

    float _speed = 0;
    float _takeOff = 0; // grows from 0 to 1 while the bird gets up to speed
    bool _flapping = false;
    Point3 _savePos;
    Turn _saveRot;

    DESCRIBE(SideFlightBird, Component, _flightSpeed, Reset)
};

/// An area with wind, which pushes the plane along the y axis of this object. The wind gets stronger and weaker in a
/// regular rhythm; if `_random` is true, its strength also changes at random.
class SideFlightWind final : public Component, public HearsTrigger {
    void HearTriggerStay(const Contact& contact) override;
    float _force = 250;
    bool _random = false;

    DESCRIBE(SideFlightWind, Component, _force, _random)
};

}
