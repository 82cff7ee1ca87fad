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
    void Move(Point3 direction); // for one frame
    virtual void TargetWordCarrier(float targetY) = 0;

private:
    float _speed = 5;
    float _characterHalfWidth = 10; // the boat, spaceship or catapult stays this far from the edges

    DESCRIBE(WordsGamePlayerController, Component, _speed, _characterHalfWidth)
};

/// Something that drifts by: clouds, rocks, comets.
class AutoDirectionalMovement final : public Component {
    void OnFrame() override;

    float speed = 0.1f;
    Point3 _direction{-1, 0, 0};

    DESCRIBE(AutoDirectionalMovement, Component, speed, _direction)
};

/// Base of the worlds (sea, space and safari). Each word gets a carrier, such as a fish, and the carriers cross the
/// screen from both sides in turn.
class WordsGameBehavior : public Component {
public:
    virtual void Init(GameActivity& activity, const WordsGameInput& input, GameControlsUI& panel);
    virtual void OnWordHit(WordCarrier& carrier) { Count(carrier.IsCorrect()); }
    const WordSelectionGameVariables& GameVariables() const { return _gameVariables; }

protected:
    virtual void GameLoop() {} // called each time a carrier has set out
    virtual void OnShotButtonClick();
    void OnCreate() override;
    void OnDestroy() override;

    void Count(bool isCorrect);
    /// Shows the effect, and counts a right word when the sound is over or cut off.
    Routine Explode(Ref<Object> effect, Point3 place, Clip sound);
    static void WrapDrifters(const std::vector<Ref<Object>>& drifters);
    static int CarriersRows();

    std::vector<Ref<WordCarrier>> _wordsCarriers; // hidden until they set out
    int _silencers = 0;                           // explosions under way; until they end, a tap speaks no word

private:
    void PutWordsOnCarriers(const WordsGameInput& input);
    Routine SpawnCarriers();
    void PositionInRows(Object& carrier, bool isLeft) const;
    void OnWordCarrierMovementStopped(WordCarrier& carrier, WordCarrierState state);

    Needed<TextOption> _textOption; // hidden
    Needed<WordsGamePlayerController> _playerController;
    WordSelectionGameVariables _gameVariables;
    GamesAudioEffects _audioEffects;
    // The heights of the rows. Words come from the left in the first row, and from the right in the second. Only
    // tablets have the third row, from the left.
    std::vector<float> _wordsSpawnDepths;

    Ref<GameActivity> _gameBehaviorInstance;
    std::deque<Ref<WordCarrier>> _leftSideWordsCarriers, _rightSideWordsCarriers; // waiting beside the screen

    DESCRIBE(WordsGameBehavior, Component, _textOption, _playerController, _gameVariables, _audioEffects,
             _wordsSpawnDepths, _wordsCarriers)
};

}
