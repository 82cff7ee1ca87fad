#pragma once
#include "engine/core.h"
#include "engine/physics/physics.h"
#include "engine/sound/clip.h"
#include "games/host/controls/if_there.h"

namespace adventure {

/// Events that the game manager sends to all shown components with this interface.
struct IListener {
    virtual void IPlay() {}
    virtual void ISuccess() {}
    virtual void IPause() {}
    virtual void IUnPause() {}
    virtual void IGameOver() {}
    virtual void IOnRespawn() {} // just before the hero is put back to the last checkpoint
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

/// Something that the hero's head can hit from below.
struct IBox {
    virtual void BoxHit() = 0;
    virtual bool IsBlock() const { return false; }   // true: the hero doesn't slide down its side
    virtual bool IsRevealed() const { return true; } // only asked of objects tagged "HiddenBox"
};

/// Something that the hero takes by touching it.
struct ICollectable {
    virtual void Collect() = 0;
};

/// Marks what takes a heart from the hero when he touches it.
struct IHurting {
    virtual ~IHurting() = default;
};

/// Marks loose things, like planks and balls: while the hero touches one, he doesn't slide down walls.
struct ILooseGround {
    virtual ~ILooseGround() = default;
};

/// Marks ground that falls under anyone who waits on it.
struct IFleeting {
    virtual ~IFleeting() = default;
};

/// The hero's weapon, a component of his object. Fire returns false if nothing was thrown.
struct IRangeAttack {
    virtual bool Fire(bool power) = 0;
};

/// An obstacle on the way to the flag. Overcome() says how far the hero has got with it: a boss, for example, returns
/// how many hits it has taken. The way finder, a program that looks for a way through each level, measures its progress
/// by this.
struct IObstacle {
    virtual int Overcome() const = 0;
};

/// Base of trigger areas that act when the hero enters during play.
class TriggerEvent : public Component {
public:
    virtual void OnContactPlayer() {}

    DESCRIBE(TriggerEvent, Component)
};

/// Returns false if the target can't be hurt.
bool Hurt(Object& target, int damage, Object* instigator, Point force = {}, Point3 hitPoint = {});
int WholeDamage(float damage); // limited to what an int can hold

void PlaySound(const Clip& clip); // an empty clip is ignored
/// Copies an object to a place in the world. The copy belongs to the layout (the level). Returns null if there is no
/// original.
Object* Spawn(const Ref<Object>& original, Point3 place);
void ShakeScreen(float duration = 1, float speed = 15, float size = 2);

// These do nothing if the object has no Animator.
void Animate(const Component& animated, Name trigger);
void Animate(const Component& animated, Name flag, bool value);

Point PlaceOf(const Component& component); // in the world
void MoveBy(const Component& component, Point step);
LayerMask Layer(Name name);
bool IsOnLayer(const Object& object, Name layer);
bool IsCalled(const Object& object, Name tagOrName);
constexpr float Sign(float value) { return value < 0 ? -1 : 1; }

}
