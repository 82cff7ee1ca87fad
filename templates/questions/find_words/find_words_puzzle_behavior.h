#pragma once
#include "content/activity/abstract_template_behaviour.h"
#include "content/inputs/questions_inputs.h"
#include "engine/scene/needed.h"

namespace engine {
class Text;
}

namespace find_words {

class PuzzleController;

/// Shows a word, and below it a grid of letters in which this word and others are hidden. The child looks for the word,
/// but can't mark it: the letters can't be tapped, and nothing is checked. The exercise ends when the child leaves it.
class FindWordsPuzzleBehavior final : public AbstractTemplateBehaviour<FindWordsPuzzleInput> {
    BaseTemplate* ReadInput(const ContentMetadata& content) override;
    void PrepareDownloadables() override;
    void OnDataResolved() override;

    Needed<Text> _wordTxt;
    Needed<PuzzleController> _puzzleController;
    FindWordsPuzzleInput _findWordsPuzzleInput;

    DESCRIBE(FindWordsPuzzleBehavior, AbstractTemplateBehaviour<FindWordsPuzzleInput>, _wordTxt, _puzzleController,
             _findWordsPuzzleInput)
};

}
