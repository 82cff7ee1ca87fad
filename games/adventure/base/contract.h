#pragma once
#include "engine/core.h"
#include "engine/physics/physics.h"
#include "engine/sound/clip.h"
#include "games/host/controls/if_there.h"

namespace adventure {

/// What the game manager tells every showing component that has this interface.
struct IListener {
    virtual void IPlay() {}
    virtual void ISuccess() {}
    virtual void IPause() {}
    virtual void IUnPause() {}
    virtual void IGameOver() {}
    virtual void IOnRespawn() {} // just before the hero is put back
    virtual void IOnStopMovingOn() {}
    virtual void IOnStopMovingOff() {}
};
void Broadcast(void (IListener::*event)());

struct ICanTakeDamage {
    virtual void TakeDamage(int damage, Point force, Object* instigator, Point3 hitPoint) = 0;
};

/// Called in every frame in which something stands on the object.
struct IStandOnEvent {
    virtual void StandOnEvent(Object& instigator) = 0;
};

/// What the hero's head can hit from below.
struct IBox {
    virtual void BoxHit() = 0;
    virtual bool IsBlock() const { return false; }   // nobody slides down a block
    virtual bool IsRevealed() const { return true; } // asked of those tagged "HiddenBox"
};

/// Taken while the hero touches it.
struct ICollectable {
    virtual void Collect() = 0;
};

/// Takes a heart from the hero who touches it.
struct IHurting {
    virtual ~IHurting() = default;
};

/// Ground from which the hero doesn't look for walls.
struct ILooseGround {
    virtual ~ILooseGround() = default;
};

/// Ground that falls under whoever waits on it.
struct IFleeting {
    virtual ~IFleeting() = default;
};

/// The hero's weapon, on his own object. No: nothing was thrown.
struct IRangeAttack {
    virtual bool Fire(bool power) = 0;
};

/// What must be overcome on the way to the flag tells how far that has come, so that the way finder knows it gets on:
/// a gate 1 when it opens, a boss the hits that he has taken.
struct IObstacle {
    virtual int Overcome() const = 0;
};

/// Base of trigger areas that act when the playing hero enters.
class TriggerEvent : public Component {
public:
    virtual void OnContactPlayer() {}

    DESCRIBE(TriggerEvent, Component)
};

/// No: the target can't be hurt.
bool Hurt(Object& target, int damage, Object* instigator, Point force = {}, Point3 hitPoint = {});
int WholeDamage(float damage); // saturates

void PlaySound(const Clip& clip); // none is passed over
/// A copy at a place of the world, which goes with the layout. None for none.
Object* Spawn(const Ref<Object>& original, Point3 place);
void ShakeScreen(float duration = 1, float speed = 15, float size = 2);

// For parts that an object may lack.
void Animate(const Component& animated, Name trigger);
void Animate(const Component& animated, Name flag, bool value);

Point PlaceOf(const Component& component); // in the world
void MoveBy(const Component& component, Point step);
LayerMask Layer(Name name);
bool IsOnLayer(const Object& object, Name layer);
bool IsCalled(const Object& object, Name tagOrName);
constexpr float Sign(float value) { return value < 0 ? -1 : 1; }

}
