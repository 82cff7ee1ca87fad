#pragma once
#include "engine/core.h"
#include "engine/sound/clip.h"

namespace engine {
class Animator;
}

namespace road_crossing {

struct Way;

/// Lets its object hop from cell to cell, and move along with things on which it lands, such as a log. Both the
/// character and the bubble have this component. The bubble replaces the character for a moment after a lost life.
class RCGPlayer final : public Component {
public:
    void Move(std::string_view direction); // "forward", "backward", "left", "right"
    void CancelMove(float delay);
    void ChangeHeight(Ref<Object> object);
    // Makes the bubble float to the lane after `lane`. Dangerous lanes call this function, because the bubble can't
    // stay on them.
    void FloatOver(Ref<Object> lane);

    void AttachToThis(Ref<Object> object);
    Routine AttachAnimation(Ref<Object> object);
    void Detach();

    void AddCoin(int points);
    void Die(int kind);
    void Spawn();
    void TakePlaceOf(const RCGPlayer& other); // makes this character appear on the cell nearest to the other one
    void SetPlayerSpeed(float factor);
    void Victory();

    bool IsMoving() const { return _isMoving; }
    Object* Ridden() const { return _attachedToObject.Get(); }

private:
    void OnCreate() override;
    void OnFrame() override;
    void ReadKeys();
    bool IsHeld();
    void HopAlong(const Way& way);
    void Hop();
    void HopTo(Point3 place);
    void Play(Name clip, float speed = 1);
    float Speed() const;

    Ref<Object> _gameController;
    int _moveScore = 1;
    float _speed = 2.8f;
    float _moveHeight = 0;
    Ref<Object> _moveLimits; // barriers that move along with the character
    Name _animationMove, _animationCoin, _animationSpawn, _animationVictory;
    Ref<Animator> _animatorObject;
    std::vector<Ref<Object>> _deathEffect;
    std::vector<Clip> _soundMove, _soundCoin;
    bool _isInvulnerable = false;

    int _moveProgress = 0; // the furthest lane that has earned points
    bool _isMoving = false, _isVictorious = false;
    // The direction of the last hop, and that of the next one if the child has already asked for it.
    const Way *_way = nullptr, *_nextWay = nullptr;
    Point3 _previousPosition, _targetPosition;
    float _moveDelay = 0;
    double _askedAt = 0, _landedAt = 0;
    Ref<Object> _attachedToObject, _home, _lastDeathEffect;

    DESCRIBE(RCGPlayer, Component, _gameController, _moveScore, _speed, _moveHeight, _moveLimits, _animationMove,
             _animationCoin, _animationSpawn, _animationVictory, _animatorObject, _deathEffect, _soundMove, _soundCoin,
             _isInvulnerable, Move, CancelMove, ChangeHeight, FloatOver, AttachToThis, AttachAnimation, Detach, AddCoin,
             Die, Spawn, SetPlayerSpeed, Victory)
};

}
