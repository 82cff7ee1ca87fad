#include "engine/motion/tween.h"
#include "engine/scene/needed.h"
#include "templates/letters_words/composing/composing_template.h"

namespace analyze_words {
using namespace composing;

struct Syllable {
    std::string _key;
    Slots _characters; // in reading order
    bool _isMerged = false;

    /// Once all its letters are right, one wide slot shows them joined.
    void MergeSyllable()
    {
        if (_isMerged || _characters.size() < 2 || !AreCorrect(_characters))
            return;
        _isMerged = true;
        for (const Ref<Slot>& slot : _characters)
            slot->Owner().SetShown(slot.Get() == _characters.back().Get());
        Object& whole = _characters.back()->Owner();
        _characters.back()->PopulateFromKey(_key);
        whole.SetSize({whole.Size()._x * float(_characters.size()), whole.Size()._y});
        Tween::Punch(*whole.Parent(), 0.1f, 0.5f, 1);
    }
};

/// The child fills the syllables of a word with their letters.
class AnalyseWordsBehavior final : public ComposingTemplate<AnalyseWordsInput> {
    void PrepareDownloadables() override;
    Routine PlayPage() override;
    void AfterCheck() override;
    void PopulateInput(const AnalyseWordsInputItem& item);

    Needed<Board> _board;
    std::vector<Syllable> _syllables;

    DESCRIBE(AnalyseWordsBehavior, ComposingTemplate<AnalyseWordsInput>, _board)
};
COMPONENT(AnalyseWordsBehavior);

static std::vector<std::string> CardsOf(const AnalyseWordsInputItem& item)
{
    std::vector<std::string> keys;
    for (const SyllableItem& syllable : item._syllables)
        keys.insert(keys.end(), syllable._charactersKeys.begin(), syllable._charactersKeys.end());
    keys.insert(keys.end(), item._extraOptionKeys.begin(), item._extraOptionKeys.end());
    return keys;
}

void AnalyseWordsBehavior::PrepareDownloadables()
{
    ComposingTemplate::PrepareDownloadables();
    Progress().TotalPages = int(ActivityInput()._inputs.size());
    for (const AnalyseWordsInputItem& item : ActivityInput()._inputs) {
        AddAudioAndImageFromKey(item._wordKey);
        for (const SyllableItem& syllable : item._syllables)
            AddAudioFromKey(syllable._syllableKey);
        for (const std::string& key : CardsOf(item))
            AddAudioFromKey(key);
    }
}

Routine AnalyseWordsBehavior::PlayPage()
{
    const AnalyseWordsInputItem& item = ActivityInput()._inputs.at(PageIndex());
    PopulateInput(item);
    co_await PlayAttempts(_board);
    if (HasFeedback()) {
        for (Syllable& syllable : _syllables)
            if (!AreCorrect(syllable._characters)) {
                co_await AutoCorrect(syllable._characters, 1);
                syllable.MergeSyllable();
                co_await Seconds(1);
            }
        co_await ShowAndSay(_board, item._wordKey);
        co_await SayFeedback();
    }
    co_await FadeToNextPage(TemplatesCommonData()._transitionDelay);
}

void AnalyseWordsBehavior::PopulateInput(const AnalyseWordsInputItem& item)
{
    _board->Clear();
    _syllables.clear();
    for (const SyllableItem& syllable : item._syllables) {
        Object& group = _board->AddGroup();
        _syllables.push_back({syllable._syllableKey, {}});
        for (const std::string& key : syllable._charactersKeys)
            _syllables.back()._characters.push_back(&_board->AddSlot(key, group));
    }
    LayCards(*_board, CardsOf(item));
    ShowPicture(*_board, item._wordKey, item._syllables.size() <= 2);
}

void AnalyseWordsBehavior::AfterCheck()
{
    for (Syllable& syllable : _syllables)
        syllable.MergeSyllable();
}

}
