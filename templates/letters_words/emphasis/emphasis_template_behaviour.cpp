#include "templates/letters_words/emphasis/emphasis_template_behaviour.h"
#include "backend/services/metadata_service.h"
#include "content/activity/templates_common_data.h"
#include "content/activity/text_layout/text_in_layout.h"
#include "content/dragging/t_drag.h"
#include "content/dragging/t_drop.h"
#include "core/arabic/rtl_text.h"
#include "core/arabic/tashkeel.h"
#include "core/audio/audio_manager.h"
#include "core/extensions/collections.h"
#include "core/extensions/strings.h"
#include "core/pictures/image_cache.h"
#include "engine/ui/groups.h"
#include "templates/letters_words/emphasis/emphasis_alphabet_holder.h"
#include "templates/letters_words/emphasis/emphasis_card_options.h"

namespace emphasis {

COMPONENT(EmphasisTemplateBehaviour);

static float PictureSide(std::string_view wordKey)
{
    constexpr std::pair<std::string_view, float> Sides[] = {{"LTRS0644", 800}, {"LTRS0637", 550}, {"LTRS0653", 512}};
    for (const auto& [key, side] : Sides)
        if (key == wordKey)
            return side;
    return 600;
}

std::string EmphasisTemplateBehaviour::WordKey() const
{
    return ActivityInput()._emphasispages.empty() ? "" : std::string(Trimmed(Page()._word));
}

void EmphasisTemplateBehaviour::PrepareDownloadables()
{
    AbstractTemplateBehaviour::PrepareDownloadables();
    Progress().TotalPages = int(ActivityInput()._emphasispages.size());
    for (const Emphasispage& page : ActivityInput()._emphasispages) {
        AddAudioAndImageFromKey(Trimmed(page._word));
        for (const std::string& key : page._options)
            AddAudioAndImageFromKey(Trimmed(key));
    }
}

void EmphasisTemplateBehaviour::OnDataResolved()
{
    AbstractTemplateBehaviour::OnDataResolved();
    if (Progress().TotalPages == 0)
        After(1, [this] { ShowResult(); });
    else
        Start(PlayPages(1));
}

Routine EmphasisTemplateBehaviour::PlayPage()
{
    CreatePage();
    co_await Until([this] { return _currentPageMatchedCount == Page()._options.size(); });
    ClosePage(true);
    co_await Seconds(2);
    co_await Until([] { return !AudioManager::instance()->IsFeedbackSourcePlaying(); }); // the praise must end first
    for (const Ref<Object>& circle : _listOfDottedCircles)
        circle->Hide();
    PlayWordAudio(WordKey(), true);
    co_await Seconds(2.5f);
    if (Progress().ActivePage == Progress().TotalPages)
        co_await Seconds(1);
}

// ---- a new page ----

void EmphasisTemplateBehaviour::CreatePage()
{
    _currentPageMatchedCount = 0;
    _nudge.Reset();
    const AudibleTextInfo word = Metadata().GetAudible(WordKey());
    _currentPicture->SetShown(!word.GetImageUrl().empty());
    if (_currentPicture->Owner().IsOn())
        _currentPicture->LoadImage(word.GetImageUrl(), PictureSide(WordKey()), true);
    SetUpWord(word._letters);
    SetUpOptions();
}

void EmphasisTemplateBehaviour::SetUpWord(const std::string& word)
{
    _roughDraft->ShowTxtInLayout(RemoveTashkeels(word));
    LayoutGroup::LayOutNow(_roughDraft->Owner());
    const std::vector<Ref<RtlText>>& letters = _roughDraft->Letters();
    const int count = int(letters.size());
    _listOfDottedCircles.clear();
    for (int i = 0; i < count; ++i)
        _listOfDottedCircles.push_back(&SetUpLetter(*letters.at(size_t(count - 1 - i)), i));

    _wordTxt->SetText(word);
    const bool hasMarks = MarkedTarget().size() > Utf16(letters.at(size_t(count - 1 - Target()))->Written()).size();
    if (hasMarks) {
        auto circle = _listOfDottedCircles[size_t(Target())]->Get<EmphasisAlphabetHolder>();
        circle->SetProperties(WordKey());
        circle->SetHardCodedPositionsForDottedCircle(WordKey(), Target());
        circle->Show();
    }
    // In longer words every second letter has a circle, so that they don't touch.
    const int first = count <= 2 || (hasMarks && Target() % 2 == 0) ? 0 : 1;
    for (int i = first; i < count; i += count <= 3 ? 1 : 2)
        SetDottedCircleStatus(i);
}

/// Returns the glyph of the letter that misses its marks, followed by these marks. If the glyph is a lam-alef, an
/// invisible character follows the marks of the lam, and then come the marks of the alef.
std::u16string EmphasisTemplateBehaviour::MarkedTarget() const
{
    const std::vector<std::u16string> glyphs = ToRtlSubstrings(*_wordTxt);
    const std::u16string& drawn = glyphs[glyphs.size() - 1 - size_t(Target())];
    return {drawn.rbegin(), drawn.rend()};
}

/// Returns the letter's circle, which it places just above what is drawn of the letter.
Object& EmphasisTemplateBehaviour::SetUpLetter(RtlText& letter, int index)
{
    Object& circle = *letter.Get<EmphasisAlphabetHolder>()->_dottedCircle;
    const Rectangle ink = InkOf(letter);
    circle.Parent()->SetPosition({0, ink._y + ink._height});
    letter.Owner()._name = std::to_string(index).c_str();
    for (Object* part : {&letter.Owner(), &circle, &circle.Child(0)})
        part->Add<TDrop>().Populate(
            index, [this](bool status, TDrag& card, TDrop& place) { CheckWordFormation(status, card, place); });
    return circle;
}

void EmphasisTemplateBehaviour::SetDottedCircleStatus(int index)
{
    auto circle = _listOfDottedCircles[size_t(index)]->Get<EmphasisAlphabetHolder>();
    circle->Show();
    circle->setAlignmentOfDottedCircles(*circle->Get<LayoutGroup>(), WordKey(), index);
    circle->SetHardCodedPositionsForDottedCircle(WordKey(), index);
}

void EmphasisTemplateBehaviour::SetUpOptions()
{
    for (const std::string& option : Shuffled(Page()._options)) {
        const std::string key(Trimmed(option));
        Object& card = Copy(*_optionsPrefab, _footerParent.Get());
        card._name = std::to_string(Target()).c_str();
        card.Get<TDrag>()->Populate(Target(), _dragZone.Get(), false);
        card.Get<EmphasisCardOptions>()->Show(Metadata().GetAudible(key)._letters, key);
        card.Show();
    }
}

// ---- a card is dropped ----

void EmphasisTemplateBehaviour::CheckWordFormation(bool status, TDrag& card, TDrop& place)
{
    ++Progress().TotalAttempts();
    Start(SayAnswer(status, status ? TemplatesCommonData()._welldonAudio : TemplatesCommonData()._tryAgainAudio));
    if (!status)
        return _nudge.AfterMistake(ConfigParams(), *_listOfDottedCircles[size_t(Target())]);
    ++Progress().CorrectAttempts();
    ++_currentPageMatchedCount;
    Settle(*card.Get<EmphasisCardOptions>(), *place.Get<EmphasisAlphabetHolder>()->_dottedCircle);
}

/// Writes the marks onto their letter, so that the font puts them where they belong, even a vowel with a shadda.
void EmphasisTemplateBehaviour::Settle(EmphasisCardOptions& card, Object& circle)
{
    card.SetPropertiesWhenDropped(circle, WordKey());
    circle.Hide();
    if (card.Marks().empty())
        return;
    constexpr std::string_view Shadda = "\u0651"; // it is written before a vowel
    RtlText& letter = *circle.GetAbove<RtlText>();
    std::u16string written = Utf16(letter.Written());
    const std::u16string marked = MarkedTarget();
    const bool isOnAlef = marked.size() > 2 && !IsTashkeel(marked[1]);
    size_t at = isOnAlef ? 2 : 1;
    while (!card.Marks().starts_with(Shadda) && at < written.size() && IsTashkeel(written[at]))
        ++at;
    letter.SetText(Utf8(written.insert(at, Utf16(card.Marks()))));
    letter.SetTint(_markedColour);
    letter.Find("Sparkle")->Show();
    card.Hide();
}

}
