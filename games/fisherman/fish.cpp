#include "games/fisherman/fish.h"
#include "engine/motion/animator.h"
#include "engine/motion/tween.h"
#include "engine/physics/collider.h"
#include "engine/physics/flat/joints.h"
#include "engine/scene/needed.h"
#include "games/fisherman/water.h"
#include "games/host/sound/audio_controller.h"
#include "games/kit/meters.h"
#include <algorithm>
#include <cmath>
#include <utility>

namespace fisherman {

COMPONENT(FishController);
COMPONENT(Bait);

void FishController::OnCreate()
{
    _speedOffset = Random::Number(-5, 9);
    _myWeight = std::max(_stats._weight + Random::Number(-1.15f, 1.15f), 0.1f);
}

Routine FishController::Wander()
{
    for (;;) {
        if (Random::Whole(0, 100) > 50)
            NewDirection();
        co_await Seconds(float(Random::Whole(1, 10)));
    }
}

void FishController::NewDirection() { _direction = {Random::Chance(0.5f) ? -1.f : 1.f, Random::Number(-0.3f, 0.3f)}; }

void FishController::Face(bool right)
{
    if (std::exchange(_swimRight, right) != right)
        Tween::ScaleX(*_figure, right ? 1 : -1, 0.2f);
}

void FishController::OnPhysicsStep()
{
    Body& body = *Get<Body>();
    Get<Animator>()->SetSpeed(_state == State::Fight ? 5 : Length(body.Velocity()));
    if (_state == State::Fight)
        return Face(true);
    if (const Point3 place = Owner().Position(); place._y > WaterLine) {
        _direction._y = -std::abs(_direction._y);
        Owner().SetPosition({place._x, WaterLine, 0});
    }
    if (std::abs(body.Velocity()._x) > 0.3f)
        Face(body.Velocity()._x > 0);

    const float speed = (_stats._speed + _speedOffset) * Time::PhysicsStep;
    if (_state == State::Swim)
        return body.SetVelocity(_direction * speed);
    const Point3 way = _target->WorldPosition() - Owner().WorldPosition();
    const Point flat{way._x, way._y};
    body.SetVelocity(Direction(flat) * std::min(speed * 5, Length(flat) / Time::PhysicsStep));
}

void FishController::SwimTo(Object& bait)
{
    _target = &bait;
    _state = State::Bait;
}

void FishController::SwimOff()
{
    _state = State::Swim;
    Get<HingeJoint>()->SwitchOn(false);
    NewDirection();
}

void FishController::HookOn(Body& hook)
{
    _state = State::Fight;
    Get<HingeJoint>()->SetTo(&hook);
    Get<HingeJoint>()->SwitchOn(true);
}

void FishController::Land()
{
    SwitchOn(false);
    Get<HingeJoint>()->SwitchOn(false);
    Get<Collider>()->SwitchOn(false);
    Get<Body>()->SetVelocity({10, 10});
    Get<Body>()->SetGravity(2);
    Owner().DestroyAfter(1);
}

// ---- the bait ----

static FishController* FishOf(const Contact& contact)
{
    return contact._object ? contact._object->Get<FishController>() : nullptr;
}

void Bait::OnStart()
{
    Every(0.1f, 0, [this] { TryToBait(); });
}

void Bait::HearTriggerEnter(const Contact& contact)
{
    FishController* fish = FishOf(contact);
    if (!fish || _hatchedFish)
        return;
    _fishes.push_back(fish);
    if (Random::Whole(0, 100) >= 31)
        fish->SwimTo(Owner());
}

void Bait::HearTriggerLeave(const Contact& contact)
{
    FishController* fish = FishOf(contact);
    if (fish && std::erase_if(_fishes, [fish](const auto& drawn) { return drawn.Get() == fish; }))
        fish->SwimOff();
}

void Bait::TryToBait()
{
    std::erase_if(_fishes, [](const auto& fish) { return !fish; });
    for (const Ref<FishController>& fish : _fishes) {
        if (Random::Whole(0, 100) >= 6)
            fish->SwimTo(Owner());
        if (Distance(fish->Owner().WorldPosition(), Owner().WorldPosition()) <= 0.1f)
            return Catch(fish);
    }
}

void Bait::Catch(Ref<FishController> fish)
{
    for (const Ref<FishController>& drawn : std::exchange(_fishes, {}))
        drawn->SwimOff();
    _hatchedFish = fish;
    fish->HookOn(*Owner().GetAbove<Body>());
    Burst("Sparkle", Owner(), 1.5f);
    AudioController::Current().PlayPowerUp();
}

// ---- where they live ----

struct Zone {
    Needed<Object> _zoneObject; // its scale is the area's size
    int _numberOfFishes = 0;
    Ref<Object> _fish;
    DESCRIBE_RECORD(Zone, _zoneObject, _numberOfFishes, _fish)
};

class ZoneManager final : public Component {
    void OnStart() override
    {
        for (const Zone& zone : _zones)
            for (int i = 0; i < zone._numberOfFishes; ++i) {
                const Point3 part{Random::Number(-0.5f, 0.5f), Random::Number(-0.5f, 0.5f), 0};
                CopyTo(*zone._fish, &Owner(), zone._zoneObject->Position() + zone._zoneObject->Scale() * part);
            }
    }

    std::vector<Zone> _zones;

    DESCRIBE(ZoneManager, Component, _zones)
};
COMPONENT(ZoneManager);

}
