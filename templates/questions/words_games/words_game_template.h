#pragma once
#include "content/activity/abstract_game_behavior.h"
#include "content/inputs/questions_inputs.h"
#include "engine/scene/needed.h"

namespace words_games {

class GameControlsUI;

/// Plays the game in the world that the input names: sea, space or safari. The game ends when the child has hit every
/// right word.
class WordsGameTemplate final : public AbstractGameBehavior<WordsGameInput> {
public:
    void OnCorrectAttempt(Action then) override;

private:
    void PrepareDownloadables() override;
    void OnDataResolved() override;
    Routine BeginPlay(Ref<GameControlsUI> panel);
    void AddBlockers();

    std::vector<Ref<GameControlsUI>> _wordsGamesUis; // hidden; in the order of WordsGameType
    Needed<Object> _blocker;                         // an object with a CollidersInputBlocker (word_carrier.h)

    DESCRIBE(WordsGameTemplate, AbstractGameBehavior<WordsGameInput>, _wordsGamesUis, _blocker)
};

}
