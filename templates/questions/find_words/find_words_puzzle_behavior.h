#pragma once
#include "content/activity/abstract_template_behaviour.h"
#include "content/inputs/questions_inputs.h"
#include "engine/scene/needed.h"

namespace engine {
class Text;
}

namespace find_words {

class PuzzleController;

/// A word above a grid in which the word is hidden among others. The child only looks at the grid: the template ends
/// when the child leaves.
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
