#pragma once
#include "engine/physics/contact.h"
#include "engine/scene/needed.h"
#include "games/host/game_launcher.h"

namespace engine {
class Animator;
class Text;
}

namespace tube_race {

class Car;

class PRSplashManager final : public GameLauncher {
    LaunchRules Rules() const override
    {
        return {._prefix = "PR", ._firstInput = FirstInput::Joystick, ._highscoreIsCoins = true};
    }

    DESCRIBE(PRSplashManager, GameLauncher)
};

/// Keeps the score and the clock, and ends the run. This component belongs on the same object as the WorldGenerator.
class GameManager final : public Component {
public:
    void UpdateScore(int points);
    void GameOver();
    int Score() const { return _score; }

private:
    void OnStart() override;
    void OnFrame() override;

    Needed<Text> _scoreLabel, _timeLabel;
    Needed<Animator> _scoreEffect;
    Clip _gameOverAudio;
    Needed<Car> _car;
    Needed<Object> _wayOut; // a picture of the tube's exit, shown in place of the tube when the run has ended
    float _time = 0;
    int _score = 0;
    bool _knowsHow = false; // true if the child has passed a gate, in this run or an earlier one
    bool _gameOver = false;

    DESCRIBE(GameManager, Component, _scoreLabel, _timeLabel, _scoreEffect, _gameOverAudio, _car, _wayOut)
};

/// Something on the tube's wall. It is hidden while it is far away. It throws no shadow while it is above the car.
class WallItem : public Component {
public:
    void SetSeen(bool isSeen, bool castsShadow);

private:
    Needed<Object> _figure;
    bool _castsShadow = true;

    DESCRIBE(WallItem, Component, _figure)
};

class Gate final : public WallItem, public HearsTrigger {
public:
    void HearTriggerEnter(const Contact& contact) override;

private:
    Clip _scoreAudio;
    bool _addedScore = false;

    DESCRIBE(Gate, WallItem, _scoreAudio)
};

class Obstacle final : public WallItem, public HearsCollision {
public:
    void HearCollision(const Contact& contact) override;

private:
    DESCRIBE(Obstacle, WallItem)
};

/// A component for the car's roof: ends the run when the roof touches the tube.
class CarGameOverTrigger final : public Component, public HearsTrigger {
public:
    void HearTriggerEnter(const Contact& contact) override;

private:
    DESCRIBE(CarGameOverTrigger, Component)
};

}
