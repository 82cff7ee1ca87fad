#pragma once
#include "engine/scene/needed.h"
#include "templates/questions/words_games/shooting.h"

namespace engine {
class Animator;
}

namespace words_games {

/// A bubble with a word and a flower. When the bubble bursts, it lets go of both.
class BubbleBehavior final : public WordCarrier {
public:
    void OnCorrectHit(Point3) override { Start(Burst()); }
    void OnWrongHit() override { Shake(); }

private:
    Routine Burst();

    Needed<Object> _bubbleSprite, _objectSprite;

    DESCRIBE(BubbleBehavior, WordCarrier, _bubbleSprite, _objectSprite)
};

/// The catapult's ball. It rises, shrinks as if it flew away, and falls. Its parent's scale sets how high it gets.
class BallController final : public Shot {
    void OnFrame() override;

    float _shrinking = 0.6f; // how much its scale falls per second
    bool _falls = false;

    DESCRIBE(BallController, Shot, _shrinking)
};

class CatapultController final : public Shooter {
    DESCRIBE(CatapultController, Shooter)
};

/// A part of the scenery that moves and sounds when it is touched.
class OnClickSpriteEvent final : public Component, public HearsDown {
public:
    void Play();
    void HearDown(const PointerEvent&) override { Play(); }

private:
    // Each of these three may be missing.
    Ref<Animator> _animator;
    std::string _animationName;
    Clip _sound;

    DESCRIBE(OnClickSpriteEvent, Component, _animator, _animationName, _sound, Play)
};

class SafariGameBehavior final : public WordsGameBehavior {
public:
    void Init(GameActivity& activity, const WordsGameInput& input, GameControlsUI& panel) override;
    void OnWordHit(WordCarrier& carrier) override;

private:
    void OnShotButtonClick() override {} // here, pressing draws the catapult and releasing shoots
    void Draw();
    Routine LetGo();

    Ref<Object> _explosionEffect; // hidden
    Clip _explosionAudio;
    Needed<Animator> _catapult;
    Needed<Object> _catapultBall; // the ball that lies in the catapult
    double _drawnAt = 0;

    DESCRIBE(SafariGameBehavior, WordsGameBehavior, _explosionEffect, _explosionAudio, _catapult, _catapultBall)
};

}
