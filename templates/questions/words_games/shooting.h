#pragma once
#include "engine/scene/needed.h"
#include "templates/questions/words_games/words_game_behavior.h"

namespace words_games {

/// A projectile. It hits the first word carrier that it meets.
class Shot : public Component, public HearsTrigger {
public:
    void HearTriggerEnter(const Contact& contact) override;

protected:
    float _speed = 10;

    DESCRIBE(Shot, Component, _speed)
};

/// Shoots straight up, whatever row the words are in.
class Shooter : public WordsGamePlayerController {
public:
    void TargetWordCarrier(float) override;

private:
    Needed<Shot> _shot; // hidden
    Clip _bulletSound;

    DESCRIBE(Shooter, WordsGamePlayerController, _shot, _bulletSound)
};

}
