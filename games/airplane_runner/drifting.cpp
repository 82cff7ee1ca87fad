#include "games/airplane_runner/drifting.h"
#include "engine/draw/sprite.h"
#include "engine/physics/body.h"
#include "games/airplane_runner/player.h"
#include "games/airplane_runner/qs_game_manager.h"
#include <algorithm>
#include <cmath>
#include <utility>

namespace airplane_runner {

COMPONENT(Pickup);
COMPONENT(Obstacle);
COMPONENT(QSParallexController);
COMPONENT(Rotator);

void Drifting::OnFrame()
{
    if (Flight().IsOver())
        Get<Body>()->SetVelocity({});
}

void Drifting::HearTriggerEnter(const Contact& contact)
{
    if (contact._name == Name("Destroyer"))
        Destroy();
}

void Pickup::OnPhysicsStep()
{
    if (Flight().IsPlaying())
        Get<Body>()->SetVelocity({_velocity._x * Flight()._speedFactor, _velocity._y});
}

void Obstacle::OnCreate()
{
    Get<Body>()->SetVelocity(_velocity);
    Point3 place = Owner().Position();
    place._y = Random::Number(_lowest, _highest);
    Owner().SetPosition(place);
    _patrols = Random::Chance(_patrolChance);
}

void Obstacle::OnPhysicsStep()
{
    if (!Flight().IsPlaying())
        return;
    if (_patrols)
        Patrol();
    if (_hp == 1)
        _figure->Get<Sprite>()->SetPicture(_damaged);
    if (_hp < 1)
        Death();
}

void Obstacle::Patrol()
{
    const float height = Owner().Position()._y, speed = Random::Number(1, 2.5f);
    Get<Body>()->SetVelocity({_velocity._x * Flight()._speedFactor, _goesDown ? -speed : speed});
    _goesDown = _goesDown ? height > _lowest : height >= _highest;
}

void Obstacle::Death()
{
    Flight()._score = std::max(Flight()._score + _points, 0); // shooting a rock costs a point, but never below 0
    Burst("Puff", Owner(), 1.5f);
    Destroy();
}

void QSParallexController::OnFrame()
{
    const Player* player = Flight().IsPlaying() ? FirstInScene<Player>() : nullptr;
    if (!player)
        return;
    Point3 place = Owner().Position();
    const float step = player->Flown() - std::exchange(_flown, player->Flown());
    place._x = std::fmod(place._x - step * _speed * Flight()._speedFactor, float(_distance));
    Owner().SetPosition(place);
}

void Rotator::OnFrame() { Owner().SetRotation(Owner().Rotation() * TurnAround(_axis, _speed * Time::Frame())); }

}
