#include "games/road_crossing/rcg_player.h"
#include "engine/motion/animation.h"
#include "engine/motion/animator.h"
#include "engine/scene/numbers.h"
#include "engine/ui/input.h"
#include "games/host/guide/guide.h"
#include "games/host/store/game_constants.h"
#include "games/kit/chance.h"
#include <algorithm>
#include <utility>

namespace road_crossing {

COMPONENT(RCGPlayer);

struct Way {
    std::string_view _name;
    float _yaw;
    Point3 _step;
    Point _keys;
};

namespace {

constexpr Way Ways[] = {{"forward", 0, {1, 0, 0}, {0, 1}},
                        {"backward", 180, {-1, 0, 0}, {0, -1}},
                        {"right", 90, {0, 0, -1}, {1, 0}},
                        {"left", -90, {0, 0, 1}, {-1, 0}}};
constexpr float NearEnough = 0.1f;

float speedMultiplier = 1; // shared by the character and the bubble that replaces it after a lost life

const Way* FindWay(std::string_view name)
{
    const auto isNamed = [name](const Way& way) {
        return std::ranges::equal(way._name, name, {}, {}, [](unsigned char c) { return char(std::tolower(c)); });
    };
    const Way* way = std::ranges::find_if(Ways, isNamed);
    return way == std::end(Ways) ? nullptr : way;
}

Point3 CellOf(Point3 place, float height) { return {float(Round(place._x)), height, float(Round(place._z))}; }

}

void RCGPlayer::OnCreate()
{
    speedMultiplier = 1;
    _home = Owner().Parent();
    _previousPosition = _targetPosition = Owner().WorldPosition();
}

void RCGPlayer::OnFrame()
{
    if (_isVictorious)
        return;
    if (_moveLimits)
        _moveLimits->SetWorldPosition({Owner().WorldPosition()._x, 0, 0});
    if (_moveDelay > 0)
        _moveDelay -= Time::Frame() * speedMultiplier;
    if (Time::Scale > 0)
        ReadKeys();
    if (_isMoving && !_attachedToObject)
        Hop();
    if (_nextWay && !_isMoving && _moveDelay <= 0)
        HopAlong(*_nextWay);
}

void RCGPlayer::ReadKeys()
{
    for (const Way& way : Ways)
        if (Input::RawStick() == way._keys)
            Move(way._name);
}

// ---- hopping ----

float RCGPlayer::Speed() const { return _speed * speedMultiplier; }
void RCGPlayer::SetPlayerSpeed(float factor) { speedMultiplier = factor; }

/// Whether an arrow is held: a finger that stays down calls Move in every frame.
bool RCGPlayer::IsHeld() { return Time::Now() - std::exchange(_askedAt, Time::Now()) < 1.5 * Time::Frame(); }

/// Makes one hop for each press. While an arrow is held, more hops follow, with a pause between them. A press during a
/// hop counts only if it is for another direction, because children often tap the same arrow twice in haste.
void RCGPlayer::Move(std::string_view direction)
{
    constexpr double PauseWhileHeld = 0.35;
    const Way* way = FindWay(direction);
    if (_isVictorious || !way)
        return;
    const bool isHeld = IsHeld();
    if (!_isMoving && _moveDelay <= 0) {
        if (!isHeld || Time::Now() - _landedAt > PauseWhileHeld)
            HopAlong(*way);
    } else if (way != _way)
        _nextWay = way;
}

void RCGPlayer::HopAlong(const Way& way)
{
    _way = &way;
    _nextWay = nullptr;
    if (auto hint = FirstInScene<WayOn>(); hint && way._step._x > 0)
        hint->Remove(); // after the first hop it could lead the child under a car
    Detach();
    Owner().SetAngles({0, way._yaw, 0});
    HopTo(Owner().WorldPosition() + way._step);
    if (_animatorObject)
        _animatorObject->Play("Jump");
    else
        Play(_animationMove, Speed());
    GameKit::PlayAny(_soundMove);
}

void RCGPlayer::HopTo(Point3 place)
{
    _isMoving = true;
    _previousPosition = Owner().WorldPosition();
    _targetPosition = CellOf(place, _moveHeight);
}

void RCGPlayer::FloatOver(Ref<Object> lane) { HopTo({lane->WorldPosition()._x + 1, 0, Owner().WorldPosition()._z}); }

void RCGPlayer::Hop()
{
    const Point3 place = Owner().WorldPosition();
    if (Distance(place, _targetPosition) > NearEnough)
        return Owner().SetWorldPosition(Towards(place, _targetPosition, Time::Frame() * Speed()));
    Owner().SetWorldPosition(_targetPosition);
    _isMoving = false;
    _landedAt = Time::Now();
    if (_targetPosition._x > float(_moveProgress)) {
        ++_moveProgress;
        _gameController->Send("ChangeScore", _moveScore);
    }
}

void RCGPlayer::CancelMove(float delay)
{
    if (auto animation = Get<Animation>(); animation && _isMoving)
        animation->SetSpeed(-Speed());
    _targetPosition = _previousPosition;
    _moveDelay = delay + 0.2f;
}

void RCGPlayer::ChangeHeight(Ref<Object> object) { _moveHeight = _targetPosition._y = object->WorldPosition()._y; }

void RCGPlayer::Play(Name clip, float speed)
{
    if (auto animation = Get<Animation>(); animation && clip != Name()) {
        animation->SetSpeed(speed);
        animation->PlayClip(clip);
    }
}

// ---- riding ----

void RCGPlayer::AttachToThis(Ref<Object> object)
{
    if (!IsShown()) // something else, touched at the same time, has hidden it
        return;
    _attachedToObject = object;
    Owner().SetParent(object.Get(), Keep::World);
    Owner().SetPosition({});
    _isMoving = false;
}

Routine RCGPlayer::AttachAnimation(Ref<Object> object)
{
    while (object && Distance(Owner().WorldPosition(), object->WorldPosition()) > NearEnough) {
        Owner().SetWorldPosition(Lerp(Owner().WorldPosition(), object->WorldPosition(), 10 * Time::PhysicsStep));
        co_await PhysicsStep();
    }
    if (object)
        Owner().SetWorldPosition(object->WorldPosition());
}

void RCGPlayer::Detach()
{
    if (std::exchange(_attachedToObject, nullptr))
        Owner().SetParent(_home.Get(), Keep::World);
}

// ---- coins, lives and victory ----

void RCGPlayer::AddCoin(int points)
{
    _gameController->Send("ChangeScore", points);
    if (Animation* figure = Find<Animation>("Figure"); figure && _animationCoin != Name())
        figure->PlayClip(_animationCoin); // on a child object, so that this object's hop animation goes on
    GameKit::PlayAny(_soundCoin);
}

void RCGPlayer::Die(int kind)
{
    if (_isInvulnerable || !IsShown())
        return;
    Detach();
    _nextWay = nullptr;
    _gameController->Send("ChangeLives", -1);
    // The effect must not be a child object of the character, which gets hidden.
    if (size_t(kind) < _deathEffect.size())
        _lastDeathEffect = &CopyTo(*_deathEffect.at(size_t(kind)), _home.Get(), Owner().Position());
    Hide();
}

void RCGPlayer::TakePlaceOf(const RCGPlayer& other)
{
    _previousPosition = _targetPosition = CellOf(other.Owner().WorldPosition(), _moveHeight);
    _isMoving = false;
    _nextWay = nullptr;
    Owner().SetWorldPosition(_targetPosition);
    Owner().SetWorldRotation(other.Owner().WorldRotation());
    Spawn();
}

void RCGPlayer::Spawn()
{
    if (_lastDeathEffect)
        _lastDeathEffect->Destroy();
    Show();
    Play(_animationSpawn);
}

void RCGPlayer::Victory()
{
    _isVictorious = true;
    Play(_animationVictory);
}

}
