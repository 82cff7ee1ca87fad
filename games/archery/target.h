#pragma once
#include "engine/scene/needed.h"
#include "games/host/store/game_constants.h"

namespace archery {

enum class Drift { VERTICAL, HORIZONTAL, RANDOM };
DESCRIBE_ENUM(Drift, VERTICAL, HORIZONTAL, RANDOM)

/// Moves its object to and fro. It turns back at fixed intervals.
class Movement final : public Component {
public:
    void SelectRandomMovement();
    void Flip() { _speed = -_speed; }

private:
    void OnCreate() override { SelectRandomMovement(); }
    void OnFrame() override;
    Drift _type{};
    Drift _currentType{};
    float _speed = 1;
    float _offset = 1; // seconds until it turns back
    float _sinceTurn = 0;

    DESCRIBE(Movement, Component, _type, _speed, _offset, Flip)
};

/// The target. The child sees it from the side, so only the height of a hit decides how many points the hit gives.
class Target final : public Singleton<Target> {
public:
    void SetRandomPosition();

private:
    void OnStart() override { SetRandomPosition(); }
    Needed<Object> _lp, _tp; // opposite corners of the area where it may be

    DESCRIBE(Target, Singleton<Target>, _lp, _tp)
};

/// Put this on an object that briefly shows what a hit has won: points or extra arrows. The object's animation calls
/// Hide at its end.
class GameEffect final : public Component {
    void Hide();

    DESCRIBE(GameEffect, Component, Hide)
};

}
