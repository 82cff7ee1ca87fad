#pragma once
#include "engine/scene/needed.h"
#include "templates/questions/words_games/words_game_behavior.h"

namespace words_games {

/// A ball or bullet that the child shoots. It hits the first word that it meets.
class Shot : public Component, public HearsTrigger {
public:
    void HearTriggerEnter(const Contact& contact) override;

protected:
    float _speed = 10;

    DESCRIBE(Shot, Component, _speed)
};

/// A player who shoots straight up: the spaceship or the catapult.
class Shooter : public WordsGamePlayerController {
public:
    void TargetWordCarrier(float) override;

private:
    Needed<Shot> _shot; // hidden; each shot is a copy of it
    Clip _bulletSound;

    DESCRIBE(Shooter, WordsGamePlayerController, _shot, _bulletSound)
};

}
