#include "games/adventure/base/contract.h"
#include "engine/draw/camera.h"
#include "engine/motion/animator.h"
#include "engine/motion/tween.h"
#include "engine/scene/numbers.h"
#include "games/adventure/base/global_value.h"
#include "games/host/sound/audio_controller.h"

namespace adventure {

void Broadcast(void (IListener::*event)())
{
    for (Component& component : All<Component>())
        if (auto* listener = dynamic_cast<IListener*>(&component))
            (listener->*event)();
}

bool Hurt(Object& target, int damage, Object* instigator, Point force, Point3 hitPoint)
{
    ICanTakeDamage* victim = target.Get<ICanTakeDamage>();
    if (victim)
        victim->TakeDamage(damage, force, instigator, hitPoint);
    return victim;
}

int WholeDamage(float damage) { return ToWhole(damage); }

void PlaySound(const Clip& clip)
{
    if (AudioController::_instance)
        AudioController::_instance->PlayEffect(clip);
}

Object* Spawn(const Ref<Object>& original, Point3 place)
{
    if (!original)
        return nullptr;
    // The layout is at the world's origin, so a place in the world is also a place in the layout.
    Object& copy = CopyTo(*original, LevelMapType::Instance ? &LevelMapType::Instance->Owner() : nullptr, place);
    copy.Show();
    return &copy;
}

void ShakeScreen(float duration, float speed, float size)
{
    static Tween shaking; // a second one would take the camera's current tilt for its normal angle
    // This tilts the camera and doesn't move it, because CameraFollow sets the camera's position in every frame.
    if (Camera* camera = Camera::Main(); camera && !shaking.IsRunning())
        shaking = Tween::ShakeTurn(camera->Owner(), size * 0.3f, duration, std::max(2, int(duration * speed / 2)));
}

void Animate(const Component& animated, Name trigger)
{
    if (Animator* animator = animated.Get<Animator>())
        animator->SetTrigger(trigger);
}

void Animate(const Component& animated, Name flag, bool value)
{
    if (Animator* animator = animated.Get<Animator>())
        animator->SetBool(flag, value);
}

Point PlaceOf(const Component& component) { return component.Owner().WorldPosition().Flat(); }

void MoveBy(const Component& component, Point step)
{
    component.Owner().SetWorldPosition(component.Owner().WorldPosition() + Point3(step));
}

LayerMask Layer(Name name) { return {LayerBit(name)}; }
bool IsOnLayer(const Object& object, Name layer) { return object.Layer() == layer; }
bool IsCalled(const Object& object, Name tagOrName) { return object.Tag() == tagOrName || object._name == tagOrName; }

}
