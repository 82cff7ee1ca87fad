#pragma once
#include "engine/core.h"
#include "engine/physics/physics.h"
#include "engine/sound/clip.h"
#include "games/host/controls/if_there.h"

namespace adventure {

/// Tells components what happens in the game. Broadcast() calls one of these functions on every component that
/// implements IListener and whose object is shown. Most of the calls come from the GameManager.
struct IListener {
    virtual void IPlay() {}
    virtual void ISuccess() {}
    virtual void IPause() {}
    virtual void IUnPause() {}
    virtual void IGameOver() {}
    virtual void IOnRespawn() {} // sent just before the hero is put back to the last checkpoint
    virtual void IOnStopMovingOn() {}
    virtual void IOnStopMovingOff() {}
};
void Broadcast(void (IListener::*event)());

struct ICanTakeDamage {
    virtual void TakeDamage(int damage, Point force, Object* instigator, Point3 hitPoint) = 0;
};

/// For objects that react when something stands on them. StandOnEvent is called in every frame in which something
/// stands there.
struct IStandOnEvent {
    virtual void StandOnEvent(Object& instigator) = 0;
};

/// Something that the hero's head can hit from below.
struct IBox {
    virtual void BoxHit() = 0;
    virtual bool IsBlock() const { return false; }   // true: a solid box; the hero can't cling to its side
    virtual bool IsRevealed() const { return true; } // false: a hidden box that nobody has hit yet
};

/// Something that the hero takes by touching it.
struct ICollectable {
    virtual void Collect() = 0;
};

/// Marks objects that cost the hero a heart when he touches them.
struct IHurting {
    virtual ~IHurting() = default;
};

/// Marks loose things, like planks and balls. The hero can't cling to them, as he can to walls.
struct ILooseGround {
    virtual ~ILooseGround() = default;
};

/// Marks ground that falls down when someone stands on it for a while.
struct IFleeting {
    virtual ~IFleeting() = default;
};

/// The hero's weapon, a component of his object. Fire returns false if nothing was thrown.
struct IRangeAttack {
    virtual bool Fire(bool power) = 0;
};

/// An obstacle on the way to the flag, where the level ends. Overcome() returns how far the hero has got with it: for a
/// boss, for example, how many hits it has taken. The way finder, a program that looks for a way through each level,
/// uses these numbers to see whether it is making progress.
struct IObstacle {
    virtual int Overcome() const = 0;
};

/// Base of areas in a layout that do something when the hero enters them during play.
class TriggerEvent : public Component {
public:
    virtual void OnContactPlayer() {}

    DESCRIBE(TriggerEvent, Component)
};

/// Damages the target. Returns false if nothing can hurt it.
bool Hurt(Object& target, int damage, Object* instigator, Point force = {}, Point3 hitPoint = {});
int WholeDamage(float damage); // rounds to a whole number that fits into an int

void PlaySound(const Clip& clip); // does nothing if the clip is empty
/// Copies an object to a place in the world. The copy belongs to the layout (the level). Returns null if there is no
/// original.
Object* Spawn(const Ref<Object>& original, Point3 place);
void ShakeScreen(float duration = 1, float speed = 15, float size = 2);

// These start an animation, or switch one on and off. They do nothing if the object has no Animator.
void Animate(const Component& animated, Name trigger);
void Animate(const Component& animated, Name flag, bool value);

Point PlaceOf(const Component& component); // the component's position in the world
void MoveBy(const Component& component, Point step);
LayerMask Layer(Name name);
bool IsOnLayer(const Object& object, Name layer);
bool IsCalled(const Object& object, Name tagOrName);
constexpr float Sign(float value) { return value < 0 ? -1 : 1; }

}
