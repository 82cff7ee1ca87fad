#pragma once
#include "engine/scene/needed.h"
#include "games/host/store/game_constants.h"

namespace archery {

enum class Drift { VERTICAL, HORIZONTAL, RANDOM };
DESCRIBE_ENUM(Drift, VERTICAL, HORIZONTAL, RANDOM)

/// Drifts to and fro, by the clock.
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
    float _offset = 1; // seconds between two turns
    float _sinceTurn = 0;

    DESCRIBE(Movement, Component, _type, _speed, _offset, Flip)
};

/// The board. Seen from the side, its rings are stretches of one upright line.
class Target final : public Singleton<Target> {
public:
    void SetRandomPosition();

private:
    void OnStart() override { SetRandomPosition(); }
    Needed<Object> _lp, _tp; // opposite corners of where it may be

    DESCRIBE(Target, Singleton<Target>, _lp, _tp)
};

/// On what shows the points or arrows that were won.
class GameEffect final : public Component {
    void Hide();

    DESCRIBE(GameEffect, Component, Hide)
};

}
