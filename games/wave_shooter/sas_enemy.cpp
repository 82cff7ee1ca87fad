#include "games/wave_shooter/sas_enemy.h"
#include "engine/scene/numbers.h"
#include "games/kit/chance.h"
#include "games/wave_shooter/sas_weapon.h"

namespace wave_shooter {

COMPONENT(SASEnemy);

SASEnemy::SASEnemy()
{
    _targetTag = "Player";
    _shield = 10;
}

void SASEnemy::OnStart()
{
    Craft::OnStart();
    SetTargetTag(_targetTag);
    if (Object* mounted = Create(_weapon, &Owner(), PlaceOf(Owner()), HeadingOf(Owner()))) {
        SASWeapon& weapon = *mounted->Get<SASWeapon>();
        weapon._targetTag = _targetTag;
        weapon.SetTarget(_enemyTarget);
    }
    if (_lookAtTarget && _enemyTarget) {
        _rotationTarget = DegreesOf(PlaceOf(*_enemyTarget) - PlaceOf(Owner()));
        Owner().SetAngle(_rotationTarget);
    }
    if (_randomWaypoint)
        DrawWaypoint();
}

void SASEnemy::SetTargetTag(Name setValue)
{
    _targetTag = setValue;
    if (Object* foe = FindTagged(setValue))
        _enemyTarget = foe;
}

void SASEnemy::DrawWaypoint()
{
    _waypointTimeCount = 0;
    _currentWaypoint = {_waypointArea._x + Random::Number(0, _waypointArea._width),
                        _waypointArea._y + Random::Number(0, _waypointArea._height)};
}

void SASEnemy::OnFrame()
{
    if (_isPushed)
        return;
    if (_randomWaypoint && (_waypointTimeCount += Time::Frame()) > _waypointTime)
        DrawWaypoint();
    if (!_enemyTarget)
        return;
    const Point goal = _randomWaypoint ? _currentWaypoint : PlaceOf(*_enemyTarget);
    if (_chaseTarget && !Chase(goal))
        return;
    const Point at = PlaceOf(Owner()) + DirectionOf(_rotationTarget) * _speed * Time::Frame();
    Put(Owner(), at);
    Owner().SetAngle((at._x - goal._x) * 3 + (_lookAtTarget ? _rotationTarget : 0));
}

bool SASEnemy::Chase(Point goal)
{
    const Point way = goal - PlaceOf(Owner());
    if (_isChasing)
        _rotationTarget = DegreesOf(way);
    _isChasing = _isChasing ? Length(way) <= _chaseRange._y : Length(way) < _chaseRange._x;
    return _isChasing && Length(way) > _speed * Time::Frame();
}

void SASEnemy::HearCollision(const Contact& contact)
{
    if (!contact._object || contact._tag != _targetTag)
        return;
    Strike(*contact._object, Owner().Parent());
    Start(_oneHitMelee ? ChangeHealth(-_healthMax) : PushBack(&Owner(), 1.5f, 10, 0.3f));
}

Routine SASEnemy::PushBack(Ref<Object> pushObject, float pushDistance, float pushSpeed, float pushTime)
{
    _isPushed = true;
    const Point goal = PlaceOf(*pushObject) - DirectionOf(_rotationTarget) * pushDistance;
    while (pushTime > 0) {
        co_await NextFrame();
        pushTime -= Time::Frame();
        if (pushObject)
            Put(*pushObject, Lerp(PlaceOf(*pushObject), goal, std::min(Time::Frame() * pushSpeed, 1.0f)));
    }
    _isPushed = false;
}

void SASEnemy::OnDeath()
{
    DropItems(RoundToWhole(GameKit::Within(_itemDropCount)));
    if (Object* controller = FindTagged("GameController"); controller && _score != 0)
        controller->Send("AddScore", _score);
}

void SASEnemy::DropItems(int itemCount)
{
    const std::vector<ItemDrop> lots = GameKit::Weighted(_itemDrops, &ItemDrop::_dropRate);
    for (int i = 0; i < itemCount && !lots.empty(); ++i) {
        const float angle = Random::Number(0, 360);
        Create(GameKit::OneOf(lots)._item, Owner().Parent(), PlaceOf(Owner()) + DirectionOf(angle) * _dropSpread,
               angle);
    }
}

}
