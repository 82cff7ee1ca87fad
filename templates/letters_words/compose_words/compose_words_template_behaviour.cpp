#include "core/extensions/collections.h"
#include "core/extensions/strings.h"
#include "engine/scene/needed.h"
#include "templates/letters_words/composing/composing_template.h"

namespace compose_words {
using namespace composing;

/// The child puts a word, a sentence or a syllable together from its shuffled pieces.
class ComposeWordsTemplateBehaviour final : public ComposingTemplate<ComposeTemplateInput> {
    void PrepareDownloadables() override;
    Routine PlayPage() override;
    void BeforeCheck() override { MarkOptionCorrectOnDistanceBase(); }

    const ComposeInputItem& Page() const { return ActivityInput()._inputs.at(PageIndex()); }
    void PopulateInputItem(const ComposeInputItem& item);
    void MarkOptionCorrectOnDistanceBase();
    size_t DistanceTo(const ComposeInputItem& arrangement) const;

    Needed<Board> _wordsCompose, _sentenceCompose, _syllableCompose;
    Ref<Board> _board; // of this page
    std::string _composed;

    DESCRIBE(ComposeWordsTemplateBehaviour, ComposingTemplate<ComposeTemplateInput>, _wordsCompose, _sentenceCompose,
             _syllableCompose)
};
COMPONENT(ComposeWordsTemplateBehaviour);

void ComposeWordsTemplateBehaviour::PrepareDownloadables()
{
    ComposingTemplate::PrepareDownloadables();
    const bool playsAll = ActivityInput()._learningType == LearningType::ACTIVITY;
    Progress().TotalPages = playsAll ? int(ActivityInput()._inputs.size()) : 1;
    for (const ComposeInputItem& item : ActivityInput()._inputs) {
        AddAudioAndImageFromKey(Trimmed(item._composeString));
        for (const std::string& key : item._composeOptions)
            AddAudioFromKey(Trimmed(key));
        for (const ComposeInputItem& other : item._extraSequences)
            AddAudioFromKey(Trimmed(other._composeString));
    }
}

Routine ComposeWordsTemplateBehaviour::PlayPage()
{
    PopulateInputItem(Page());
    co_await PlayAttempts(_board);
    if (HasFeedback()) {
        co_await AutoCorrect(_board->AllSlots(), 1);
        co_await ShowAndSay(_board, _composed);
    }
    co_await FadeToNextPage(TemplatesCommonData()._transitionDelay);
}

void ComposeWordsTemplateBehaviour::PopulateInputItem(const ComposeInputItem& item)
{
    if (_board)
        _board->Hide();
    const bool isWord = item._composeType == ComposeType::WORDS;
    _board = isWord ? _wordsCompose : item._composeType == ComposeType::SENTENCE ? _sentenceCompose : _syllableCompose;
    _board->Show();
    _board->Clear();
    std::vector<std::string> keys;
    for (const std::string& key : item._composeOptions) {
        keys.emplace_back(Trimmed(key));
        _board->AddSlot(keys.back(), *_board->_view._dropOptionsContainer);
    }
    Shuffle(keys);
    LayCards(*_board, keys);
    ShowPicture(*_board, std::string(Trimmed(item._composeString)), isWord);
}

size_t ComposeWordsTemplateBehaviour::DistanceTo(const ComposeInputItem& arrangement) const
{
    const Slots& slots = _board->AllSlots();
    if (arrangement._composeOptions.size() != slots.size())
        return SIZE_MAX;
    size_t distance = 0;
    for (size_t i = 0; i < slots.size(); ++i)
        distance += slots[i]->OptionKey != Trimmed(arrangement._composeOptions[i]);
    return distance;
}

/// Compares the child's answer with the accepted arrangement that is nearest to it; if two are equally near, with the
/// first.
void ComposeWordsTemplateBehaviour::MarkOptionCorrectOnDistanceBase()
{
    const ComposeInputItem* best = &Page();
    for (const ComposeInputItem& other : Page()._extraSequences)
        if (DistanceTo(other) < DistanceTo(*best))
            best = &other;
    _composed = Trimmed(best->_composeString);
    for (size_t i = 0; i < best->_composeOptions.size(); ++i)
        _board->AllSlots()[i]->Expect(std::string(Trimmed(best->_composeOptions[i])));
}

}
