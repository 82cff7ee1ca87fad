#include "content/activity/hud_instruction.h"
#include "core/audio/voice_over_handler.h"
#include "core/extensions/collections.h"
#include "engine/motion/tween.h"
#include "engine/scene/needed.h"
#include "engine/ui/canvas.h"
#include "engine/ui/groups.h"
#include "templates/letters_words/composing/composing_template.h"
#include "templates/letters_words/composing/lines.h"
#include "templates/letters_words/composing/written_word.h"
#include <utility>

namespace writing_sentence {
using namespace composing;

struct SentenceWord {
    Slots _letterSlots; // in reading order
    Ref<TextOption> _wordTxt;

    void MergeLetters() const
    {
        for (const Ref<Slot>& slot : _letterSlots)
            slot->Hide();
        _wordTxt->Show();
    }
};

/// The child writes a sentence letter by letter. Each letter takes the form that it needs at its place in the word.
class WritingSentenceBehavior final : public ComposingTemplate<WritingSentenceInput> {
    void PrepareDownloadables() override;
    void ShowHeader() override;
    Routine PlayPage() override;
    void AfterCheck() override;

    const WritingSentenceInputItem& Page() const { return ActivityInput()._inputItems.at(PageIndex()); }
    void OnSoundButtonClick() { VoiceOverHandler::instance()->PlayVO(Page().SentenceAudioUrl()); }
    void OnHeaderListeningEvent(HudEvent event);
    void PopulateInput(const WritingSentenceInputItem& item);
    void AddWord(const WritingSentenceWord& word);
    void ArrangeWords();
    Routine CorrectAndRead();

    Needed<Board> _board;
    Needed<Object> _wordPrefab;
    Ref<Object> _line;           // the words end up here, as one sentence
    Needed<Object> _soundButton; // says the sentence where there is no header to do it
    Point _wordGap;
    std::vector<SentenceWord> _sentenceWords;
    std::shared_ptr<ListeningHudModel> _listening = std::make_shared<ListeningHudModel>();

    DESCRIBE(WritingSentenceBehavior, ComposingTemplate<WritingSentenceInput>, _board, _wordPrefab, _line, _soundButton,
             _wordGap, OnSoundButtonClick)
};
COMPONENT(WritingSentenceBehavior);

void WritingSentenceBehavior::PrepareDownloadables()
{
    ComposingTemplate::PrepareDownloadables();
    Progress().TotalPages = int(ActivityInput()._inputItems.size());
    for (const WritingSentenceInputItem& item : ActivityInput()._inputItems) {
        AddAudioFromFileName(item._sentenceAudio);
        for (const WritingSentenceWord& word : item._wordsData)
            AddAudioFromKey(word._wordKey);
    }
}

void WritingSentenceBehavior::ShowHeader()
{
    if (!ConfigParams().IsHeaderAllowed())
        return;
    if (const auto* instruction = Metadata().GetActivityInstruction(Content()._id))
        SetInstruction(*_listening, *instruction);
    Header = LoadHeader(HudType::LISTENING_BASE);
    if (!Header)
        return;
    Header->Initialize(_listening);
    Header->OnHudEvent.Add(this, [this](HudEvent event) { OnHeaderListeningEvent(event); });
}

void WritingSentenceBehavior::OnHeaderListeningEvent(HudEvent event)
{
    if (event != HudEvent::AUDIO_LISTENING_START && event != HudEvent::AUDIO_LISTENING_STOP &&
        event != HudEvent::AUDIO_LISTENING_FINISH)
        return;
    TemplateCanvasGroup().SetTakesTouches(event != HudEvent::AUDIO_LISTENING_START);
}

Routine WritingSentenceBehavior::PlayPage()
{
    PopulateInput(Page());
    co_await PlayAttempts(_board);
    if (HasFeedback())
        co_await CorrectAndRead();
    co_await FadeToNextPage(TemplatesCommonData()._transitionDelay);
}

void WritingSentenceBehavior::PopulateInput(const WritingSentenceInputItem& item)
{
    for (const SentenceWord& word : std::exchange(_sentenceWords, {}))
        word._wordTxt->Destroy();
    _board->Clear();
    std::vector<std::string> tiles;
    const auto offer = [&tiles](const std::vector<std::string>& keys) {
        for (const std::string& key : keys)
            if (std::ranges::find(tiles, key) == tiles.end())
                tiles.push_back(key);
    };
    for (const WritingSentenceWord& word : item._wordsData) {
        AddWord(word);
        offer(word._lettersKey);
    }
    offer(item._extraLettersKeys);
    Shuffle(tiles);
    LayCards(*_board, tiles);
    ArrangeWords();
    _soundButton->SetShown(!Header && !item._sentenceAudio.empty());
    if (!Header)
        return;
    Header->Do(HudCommand::RESET_AUDIO_PLAY_SLIDER);
    Header->Do(HudCommand::SHOW_AUDIO_PLAY_SLIDER);
    _listening->listeningAudio = item.SentenceAudioUrl();
    Header->Refresh();
}

/// The parts of a word, one for each slot.
static std::vector<std::string> PartsOf(const WritingSentenceWord& word)
{
    std::vector<std::string> parts = LettersOf(Metadata().GetAudible(word._wordKey)._letters);
    const std::vector<size_t> slots = word.LettersInSlots();
    for (size_t i = 0; i < slots.size(); ++i)
        if (slots[i] == 2) {
            parts[i] += parts[i + 1];
            parts.erase(parts.begin() + ptrdiff_t(i) + 1);
        }
    return parts;
}

void WritingSentenceBehavior::AddWord(const WritingSentenceWord& word)
{
    Object& row = _board->AddGroup();
    SentenceWord& made = _sentenceWords.emplace_back();
    made._wordTxt = Copy(*_wordPrefab, &row).Get<TextOption>();
    made._wordTxt->PopulateFromKey(word._wordKey);
    const std::vector<std::string> written = Joined(PartsOf(word));
    const size_t count = written.size();
    for (size_t i = 0; i < count; ++i) {
        Slot& slot = _board->AddSlot(word._lettersKey[i], row);
        slot._writing = [right = written[i], i, count](std::string letter, bool isRight) {
            return isRight ? right : Joined(letter, i > 0 || count == 1, i + 1 < count);
        };
        made._letterSlots.push_back(&slot);
    }
}

/// Called only once per page, because no word may move when its letters are replaced by the whole word.
void WritingSentenceBehavior::ArrangeWords()
{
    std::vector<Object*> words;
    for (const SentenceWord& word : _sentenceWords) {
        words.push_back(word._wordTxt->Owner().Parent());
        LayoutGroup::LayOutNow(*words.back());
    }
    SetInLines(*_board->_view._dropOptionsContainer, words, _wordGap);
}

void WritingSentenceBehavior::AfterCheck()
{
    for (const SentenceWord& word : _sentenceWords)
        if (AreCorrect(word._letterSlots))
            word.MergeLetters();
}

Routine WritingSentenceBehavior::CorrectAndRead()
{
    for (const SentenceWord& word : _sentenceWords)
        if (!AreCorrect(word._letterSlots)) {
            co_await AutoCorrect(word._letterSlots, 0.7f);
            word.MergeLetters();
            co_await Seconds(0.7f);
        }
    co_await Seconds(1);
    _board->_view._dropOptionsContainer->Hide();
    for (const SentenceWord& word : _sentenceWords)
        word._wordTxt->Owner().SetParent(_line.Get(), Keep::Local);
    for (const SentenceWord& word : _sentenceWords) {
        co_await Seconds(0.5f);
        Tween::Punch(word._wordTxt->Owner(), 0.3f, 0.5f, 1);
        if (GetAudioUrl(word._wordTxt->OptionKey, false).empty())
            co_await Seconds(1); // for the child to read it
        co_await SayWord(word._wordTxt->OptionKey);
    }
    co_await Seconds(0.5f);
    co_await SayFeedback();
}

}
