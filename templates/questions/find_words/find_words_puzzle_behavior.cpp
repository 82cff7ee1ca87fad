#include "templates/questions/find_words/find_words_puzzle_behavior.h"
#include "engine/text/text.h"
#include "templates/questions/find_words/puzzle_controller.h"

namespace find_words {

COMPONENT(FindWordsPuzzleBehavior);

/// No content type belongs to this template, so the school's data has no input for it. The template's packed object
/// contains the input instead.
BaseTemplate* FindWordsPuzzleBehavior::ReadInput(const ContentMetadata& content)
{
    if (const std::string fault = _findWordsPuzzleInput.Fault(); !fault.empty()) {
        LogBrokenInput(content._id, fault);
        return nullptr;
    }
    return &(ActivityInput() = _findWordsPuzzleInput);
}

void FindWordsPuzzleBehavior::PrepareDownloadables()
{
    AbstractTemplateBehaviour::PrepareDownloadables();
    Progress().TotalPages = int(ActivityInput()._puzzleInputWords.size());
    for (const PuzzleInputWord& word : ActivityInput()._puzzleInputWords)
        AddAudioFromKey(word._wordKey);
}

void FindWordsPuzzleBehavior::OnDataResolved()
{
    AbstractTemplateBehaviour::OnDataResolved();
    _wordTxt->SetText(Metadata().GetAudible(ActivityInput()._puzzleInputWords.at(PageIndex())._wordKey)._letters);
    _puzzleController->Populate(ActivityInput());
}

}
