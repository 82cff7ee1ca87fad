#pragma once
#include "engine/scene/needed.h"
#include "templates/questions/words_games/shooting.h"

namespace engine {
class Animator;
}

namespace words_games {

/// A bubble that carries a word and a flower. When the bubble bursts, the word and the flower leave it.
class BubbleBehavior final : public WordCarrier {
public:
    void OnCorrectHit(Point3) override { Start(Burst()); }
    void OnWrongHit() override { Shake(); }

private:
    Routine Burst();

    Needed<Object> _bubbleSprite, _objectSprite;

    DESCRIBE(BubbleBehavior, WordCarrier, _bubbleSprite, _objectSprite)
};

/// The catapult's ball. It rises, gets smaller as if it flew into the distance, and falls. The ball always rises to the
/// same height within its parent object. To make the ball fly higher, scale up the parent object.
class BallController final : public Shot {
    void OnFrame() override;

    float _shrinking = 0.6f; // by how much the ball's scale decreases per second
    bool _falls = false;

    DESCRIBE(BallController, Shot, _shrinking)
};

class CatapultController final : public Shooter {
    DESCRIBE(CatapultController, Shooter)
};

/// A part of the scenery. When the child touches it, it plays an animation and a sound.
class OnClickSpriteEvent final : public Component, public HearsDown {
public:
    void Play();
    void HearDown(const PointerEvent&) override { Play(); }

private:
    // An object can also have only an animation, or only a sound.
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
    void OnShotButtonClick() override {} // does nothing: the catapult shoots when the child releases the button
    void Draw();
    Routine LetGo();

    Ref<Object> _explosionEffect; // hidden; each explosion is a copy of it
    Clip _explosionAudio;
    Needed<Animator> _catapult;
    Needed<Object> _catapultBall; // the ball that lies in the catapult
    double _drawnAt = 0;

    DESCRIBE(SafariGameBehavior, WordsGameBehavior, _explosionEffect, _explosionAudio, _catapult, _catapultBall)
};

}
