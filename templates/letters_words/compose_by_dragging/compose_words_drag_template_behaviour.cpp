#include "templates/letters_words/compose_by_dragging/compose_words_drag_template_behaviour.h"
#include "content/activity/question_text.h"
#include "content/activity/templates_common_data.h"
#include "content/activity/text_layout/text_in_layout.h"
#include "content/dragging/t_drag.h"
#include "content/dragging/t_drop.h"
#include "content/feedback/dotted_line.h"
#include "content/themes/theme_color_target.h"
#include "engine/motion/tween.h"
#include "engine/ui/groups.h"
#include "templates/letters_words/compose_by_dragging/cells.h"
#include <algorithm>
#include <utility>

namespace compose_by_dragging {

COMPONENT(ComposeWordsDragTemplateBehaviour);

void ComposeWordsDragTemplateBehaviour::PrepareDownloadables()
{
    AbstractTemplateBehaviour::PrepareDownloadables();
    const std::vector<DragPage>& pages = ActivityInput()._dragPages;
    Progress().TotalPages = int(pages.size());
    for (const DragPage& page : pages)
        for (const std::string& word : page._wordsFormed)
            AddAudioFromKey(word);
}

void ComposeWordsDragTemplateBehaviour::OnDataResolved()
{
    AbstractTemplateBehaviour::OnDataResolved();
    Start(PlayPages());
}

Routine ComposeWordsDragTemplateBehaviour::PlayPage()
{
    CreatePage();
    co_await Until([this] { return AreAllFormed(); });
    ClosePage(true);
    co_await EndOfVoice(); // praise would drown it
    co_await SayAnswer(true, TemplatesCommonData()._welldonAudio);
    ResetPage();
    co_await SayFeedback();
    co_await Seconds(1);
}

void ComposeWordsDragTemplateBehaviour::CreatePage()
{
    const DragPage& page = Page();
    std::vector<std::string> voices = page._otherSyllable;
    voices.push_back(page._firstSyllable);
    FetchVoicesAhead(voices);

    _firstSyllable->Show();
    _firstSyllable->Populate(page._firstSyllable);
    _firstSyllable->Get<TDrag>()->Populate(TDrag::FitsEverywhere, &Owner(), true);
    for (size_t i = 0; i < page._wordsFormed.size(); ++i) {
        MakeSecondSyllable(page._otherSyllable[i]);
        MakePlace(int(i));
    }
    LayoutGroup::LayOutNow(*_secondSyllableContainer);
    _secondSyllableContainer->Get<ShrinkToFit>()->Shrink();
    _secondSyllableContainer->Get<LayoutGroup>()->SwitchOn(false); // each keeps its place while others are dragged
    DrawLines();
}

void ComposeWordsDragTemplateBehaviour::MakeSecondSyllable(const std::string& key)
{
    Object& made = Copy(*_optionsCellPrefab, _secondSyllableContainer.Get());
    made._name = key.c_str();
    made.Show();
    made.Get<TDrag>()->Populate(0, &Owner(), true);
    made.Get<TDrag>()->OnRefused.Add(this, [this] { Refuse(_firstSyllable->Owner()); });
    auto cell = made.Get<CWDragCell>();
    cell->Populate(key);
    cell->SetReady(false);
    _secondSyllables.push_back(cell);
}

void ComposeWordsDragTemplateBehaviour::MakePlace(int id)
{
    Object& made = Copy(*_answersCellPrefab, _wordsFormedContainer.Get());
    made.Show();
    made.Get<TDrop>()->Populate(0, [this](bool, TDrag& syllable, TDrop& place) { OnDroppedMethod(syllable, place); });
    auto word = made.Get<CWWordFormedCell>();
    word->Populate(id, Page());
    _words.push_back(word);
}

void ComposeWordsDragTemplateBehaviour::DrawLines()
{
    const auto place = [](const Component& cell) {
        const Point3 at = cell.Owner().WorldPosition();
        return Point{at._x, at._y};
    };
    for (const Ref<CWDragCell>& syllable : _secondSyllables) {
        _dottedLine->SetImageSize({20, 8}).SetColor(_dottedLineColor->ThemeColor());
        _dottedLine->SetPoints(place(*_firstSyllable), place(*syllable)).DrawDottedLine();
        Maybe(_dottedLine->GetCurrentLine())->MoveFirst(); // behind the syllables
        _lines.push_back(_dottedLine->GetCurrentLine());
    }
}

void ComposeWordsDragTemplateBehaviour::OnDroppedMethod(TDrag& syllable, TDrop& place)
{
    ++Progress().TotalAttempts();
    syllable.GlideBack();
    WakeSecondSyllables();
    auto word = place.Get<CWWordFormedCell>();
    if (syllable.Get<CWDragCell>()->IsComplete() || !word->FormWord(syllable))
        return Refuse(WantedBy(*word));
    _nudge.Reset();
    ++Progress().CorrectAttempts();
    if (word->IsFormed())
        PlayWordAudio(word->OptionKey, true);
    else
        PlayAudioFromClip(TemplatesCommonData()._tracingSFX, nullptr);
}

/// Lets the child drag the second syllables from now on. To show this, they hop together.
void ComposeWordsDragTemplateBehaviour::WakeSecondSyllables()
{
    if (std::exchange(_canDragSecondSyllables, true))
        return;
    for (const Ref<CWDragCell>& second : _secondSyllables)
        second->SetReady(true);
    Tween::MoveY(*_secondSyllableContainer, _secondSyllableContainer->Position()._y + 50, 0.15f).ThereAndBack(2);
}

void ComposeWordsDragTemplateBehaviour::Refuse(Object& wanted)
{
    if (!QuestionText::IsOneSpeaking()) // the spoken task helps the child more
        Start(SayWrong());
    _nudge.AfterMistake(ConfigParams(), wanted);
}

Object& ComposeWordsDragTemplateBehaviour::WantedBy(const CWWordFormedCell& place) const
{
    const auto waiting = std::ranges::find_if_not(_secondSyllables, [](const auto& one) { return one->IsComplete(); });
    return place.IsBegun() && waiting != _secondSyllables.end() ? (*waiting)->Owner() : _firstSyllable->Owner();
}

HintSequence ComposeWordsDragTemplateBehaviour::GetHints()
{
    auto place = std::ranges::find_if(_words, [](const auto& word) { return word->IsBegun(); });
    if (place == _words.end())
        place = std::ranges::find_if_not(_words, [](const auto& word) { return word->IsFormed(); });
    if (place == _words.end())
        return {};
    return HintSequence().Add(Hint::FromComponents({&WantedBy(**place), &(*place)->Owner()}));
}

bool ComposeWordsDragTemplateBehaviour::AreAllFormed() const
{
    return std::ranges::all_of(_words, [](const Ref<CWWordFormedCell>& word) { return word->IsFormed(); });
}

void ComposeWordsDragTemplateBehaviour::ResetPage()
{
    _firstSyllable->Hide();
    for (const Ref<CWDragCell>& cell : _secondSyllables)
        cell->Destroy();
    for (const Ref<CWWordFormedCell>& cell : _words)
        cell->Destroy();
    for (const Ref<Object>& line : _lines)
        line->Destroy();
    _secondSyllables.clear();
    _words.clear();
    _lines.clear();
    _canDragSecondSyllables = false;
    _secondSyllableContainer->Get<LayoutGroup>()->SwitchOn(true);
}

}
