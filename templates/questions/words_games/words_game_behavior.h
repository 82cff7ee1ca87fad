#pragma once
#include "engine/scene/needed.h"
#include "engine/sound/clip.h"
#include "templates/questions/words_games/word_carrier.h"
#include <deque>

class GameActivity;
struct WordsGameInput;

namespace words_games {

class GameControlsUI;

struct WordSelectionGameVariables {
    float WordCarrierMoveSpeed = 3;
    float wordCarrierScale = 1;
    float wordCarrierEscapeSpeed = 25;
    DESCRIBE_RECORD(WordSelectionGameVariables, WordCarrierMoveSpeed, wordCarrierScale, wordCarrierEscapeSpeed)
};

struct GamesAudioEffects {
    Clip backgroundMusic, correctEffect, wrongEffect;
    DESCRIBE_RECORD(GamesAudioEffects, backgroundMusic, correctEffect, wrongEffect)
};

/// The child's boat, spaceship or catapult.
class WordsGamePlayerController : public Component {
public:
    void Move(Point3 direction); // call this in every frame while the player should move
    virtual void TargetWordCarrier(float targetY) = 0;

private:
    float _speed = 5;
    float _characterHalfWidth = 10; // the boat, spaceship or catapult stays this far from the edges

    DESCRIBE(WordsGamePlayerController, Component, _speed, _characterHalfWidth)
};

/// Moves its object all the time in the same direction. This is for clouds, rocks and comets.
class AutoDirectionalMovement final : public Component {
    void OnFrame() override;

    float speed = 0.1f;
    Point3 _direction{-1, 0, 0};

    DESCRIBE(AutoDirectionalMovement, Component, speed, _direction)
};

/// Base of the three worlds: sea, space and safari. Each word gets a carrier, such as a fish. The carriers move across
/// the screen, in turn from the left and from the right.
class WordsGameBehavior : public Component {
public:
    virtual void Init(GameActivity& activity, const WordsGameInput& input, GameControlsUI& panel);
    virtual void OnWordHit(WordCarrier& carrier) { Count(carrier.IsCorrect()); }
    const WordSelectionGameVariables& GameVariables() const { return _gameVariables; }

protected:
    virtual void GameLoop() {} // called every few seconds, for moving scenery such as clouds and comets
    virtual void OnShotButtonClick();
    void OnCreate() override;
    void OnDestroy() override;

    void Count(bool isCorrect);
    /// Shows an explosion and plays its sound. When the sound has ended, counts one right word.
    Routine Explode(Ref<Object> effect, Point3 place, Clip sound);
    static void WrapDrifters(const std::vector<Ref<Object>>& drifters);
    static int CarriersRows();

    std::vector<Ref<WordCarrier>> _wordsCarriers; // hidden until they begin to move
    /// The number of explosions at the moment. While it isn't 0, words aren't spoken when the child taps them.
    int _silencers = 0;

private:
    void PutWordsOnCarriers(const WordsGameInput& input);
    Routine SpawnCarriers();
    void PositionInRows(Object& carrier, bool isLeft) const;
    void OnWordCarrierMovementStopped(WordCarrier& carrier, WordCarrierState state);

    Needed<TextOption> _textOption; // hidden; each carrier gets a copy, which shows its word
    Needed<WordsGamePlayerController> _playerController;
    WordSelectionGameVariables _gameVariables;
    GamesAudioEffects _audioEffects;
    // The y positions of the three rows in which words move. In the first and the third row, words come from the left.
    // In the second row, words come from the right. Only tablets have the third row.
    std::vector<float> _wordsSpawnDepths;

    Ref<GameActivity> _gameBehaviorInstance;
    /// The carriers that wait outside the screen, on its left and on its right.
    std::deque<Ref<WordCarrier>> _leftSideWordsCarriers, _rightSideWordsCarriers;

    DESCRIBE(WordsGameBehavior, Component, _textOption, _playerController, _gameVariables, _audioEffects,
             _wordsSpawnDepths, _wordsCarriers)
};

}
