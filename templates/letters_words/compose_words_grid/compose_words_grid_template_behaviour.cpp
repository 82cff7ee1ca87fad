#include "templates/letters_words/compose_words_grid/compose_words_grid_template_behaviour.h"
#include "backend/services/metadata_service.h"
#include "content/activity/activity_option.h"
#include "content/activity/templates_common_data.h"
#include "core/pictures/image_cache.h"
#include "engine/motion/tween.h"
#include "templates/letters_words/compose_words_grid/cwg_cell.h"
#include "templates/letters_words/compose_words_grid/cwg_grid_creator.h"
#include <algorithm>

namespace compose_words_grid {

COMPONENT(ComposeWordsGridTemplateBehaviour);

void ComposeWordsGridTemplateBehaviour::PrepareDownloadables()
{
    AbstractTemplateBehaviour::PrepareDownloadables();
    const std::vector<GridPage>& pages = ActivityInput()._gridPages;
    Progress().TotalPages = int(pages.size());
    for (const GridPage& page : pages) {
        AddAudioAndImageFromKey(page._optionalImagekey);
        for (const GridCell& cell : page._gridCells)
            if (cell._gridValueType != 0)
                AddImageFromKey(cell._gridValue);
    }
}

void ComposeWordsGridTemplateBehaviour::OnDataResolved()
{
    AbstractTemplateBehaviour::OnDataResolved();
    Start(PlayPages());
}

Routine ComposeWordsGridTemplateBehaviour::PlayPage()
{
    CreatePage();
    co_await Until([this] { return IsWon() || IsLost(); });
    const bool isWon = IsWon();
    ClosePage(isWon);
    co_await (isWon ? WinScreen() : LostAndFinish());
    co_await SayFeedback();
    _gridCreator->Clear();
    _picture->Hide();
    co_await Seconds(1);
}

void ComposeWordsGridTemplateBehaviour::CreatePage()
{
    const GridPage& page = Page();
    correctCount = wrongCount = 0;
    _inputBlocker->Hide();
    FetchVoicesAhead(page._gridCellsAnswers);

    const bool hasPicture = !page._optionalImagekey.empty();
    _picture->SetShown(hasPicture);
    if (hasPicture)
        _gridImage->LoadImage(Metadata().GetAudible(page._optionalImagekey).GetImageUrl());
    Object& grid = _gridCreator->Owner();
    grid.SetPosition({hasPicture ? _besidePicture : 0, grid.Position()._y});
    _gridCreator->Populate(page, [this](IActivityOption& cell) { OnPressCell(cell); });
}

void ComposeWordsGridTemplateBehaviour::SayPicture() { PlayWordAudio(Page()._optionalImagekey); }

void ComposeWordsGridTemplateBehaviour::OnPressCell(const IActivityOption& cell)
{
    ++Progress().TotalAttempts();
    const std::vector<std::string>& answers = Page()._gridCellsAnswers;
    if (std::ranges::find(answers, cell.OptionKey) == answers.end())
        return WrongAttempt();
    ++Progress().CorrectAttempts();
    ++correctCount;
    if (IsWon())
        _inputBlocker->Show();
    PlayWordAudio(cell.OptionKey, true);
}

void ComposeWordsGridTemplateBehaviour::WrongAttempt()
{
    _inputBlocker->Show();
    correctCount = 0;
    ++wrongCount;
    for (const Ref<CWGCell>& cell : _gridCreator->Cells())
        cell->PlayWrongState();
    if (IsLost())
        return (void)Start(SayWrong());
    PlayAudioFromClip(TemplatesCommonData()._tryAgainAudio, nullptr);
    After(1.5f, [this] { _inputBlocker->Hide(); });
}

Routine ComposeWordsGridTemplateBehaviour::WinScreen()
{
    for (const Ref<CWGCell>& cell : _gridCreator->Cells())
        cell->PlayCorrectState();
    co_await EndOfVoice(); // the chime would drown it
    Start(SayRight());
    co_await Seconds(2);
}

Routine ComposeWordsGridTemplateBehaviour::LostAndFinish()
{
    co_await Seconds(2);
    for (const Ref<CWGCell> cell : _gridCreator->Cells()) {
        cell->PlayCorrectState();
        co_await Seconds(0.5f);
    }
}

}
