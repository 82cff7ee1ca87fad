#include "activities/page/common/shell/paged_activity.h"
#include "activities/page/common/shell/page_progress_bar.h"
#include "activities/page/common/shell/quit_button.h"
#include "activities/page/common/shell/sample_gameplay_handler.h"
#include "core/audio/audio_manager.h"
#include "engine/scene/world.h"
#include "engine/text/text.h"
#include <stdexcept>

namespace {
constexpr float GuideSeconds = 3.3f;
constexpr float BarOnLastPage = 0.9f; // it is full only when all is done
}

void PagedActivity::FindMistakes(std::vector<std::string>& mistakes) const
{
    PageActivity::FindMistakes(mistakes);
    if (PageCount() == 0)
        mistakes.push_back("it has no pages");
    else if (pageNum < 0 || size_t(pageNum) >= PageCount())
        mistakes.push_back("pageNum must be at least 0, and less than the number of pages");
    for (size_t page = 0; page < PageCount(); ++page)
        try {
            (void)PageTemplate(page);
        } catch (const std::exception&) {
            mistakes.push_back("there is nothing to make page " + std::to_string(page + 1) + " from");
        }
}

void PagedActivity::OnStart()
{
    if (GuideAudio)
        GuideAudio->Play();
    if (ProgressBar && PageCount() > 0)
        ProgressBar->Set(float(pageNum) / float(PageCount()));
    ShowPageNumber();
    LoadShapePage();
    if (AudioManager* audio = AudioManager::instance(); audio && BgMusic)
        audio->PlayMusic(BgMusic);
}

void PagedActivity::LoadShapePage()
{
    if (HasWon())
        return;
    if (WinScreen)
        WinScreen->Hide();
    QuitButton::IsPauseEnabled.Raise(true);
    if (currentPage && pageNum > 0)
        PageDone(size_t(pageNum - 1));
    if (size_t(pageNum) < PageCount())
        return ShowNextPage();
    if (PageCount() == 0) {
        LogError("{}: its numbers leave no page to play", PathOf(&Owner()));
        return GiveUp();
    }

    if (ProgressBar)
        ProgressBar->GrowTo(1);
    pageNum = 0;
    ShowWinScreen();
}

void PagedActivity::PageSolved()
{
    if (size_t(pageNum) == PageCount())
        Solved();
}

void PagedActivity::ShowNextPage()
{
    if (currentPage)
        currentPage->Destroy();
    const size_t page = size_t(pageNum);
    currentPage = &SampleGameplayHandler::CreateObject(PageTemplate(page), 0, 0, Panel_RunTimeElementsParent.Get());
    currentPage->SetPosition({});
    try {
        FillPage(*currentPage, page);
    } catch (const std::exception& mistake) {
        LogError("{}: what its data say of page {} doesn't suffice: {}", PathOf(&Owner()), page + 1, mistake.what());
        return GiveUp();
    }
    ++pageNum;
    ShowPageNumber();
    SayPage();
    if (ProgressBar)
        ProgressBar->GrowTo(page + 1 == PageCount() ? BarOnLastPage : float(pageNum) / float(PageCount()));
}

void PagedActivity::ShowPageNumber()
{
    if (PageNumTxt)
        PageNumTxt->SetText(std::to_string(pageNum) + "/" + std::to_string(PageCount()));
}

void PagedActivity::SayPage()
{
    Speaker* voice = currentPage->Get<Speaker>();
    if (!GuideAudio || !voice)
        return;
    if (pageNum == 1)
        voice->After(GuideSeconds, [this, voice] {
            if (!IsTelling()) // otherwise TellTask plays it
                voice->Play();
        });
    else
        voice->Play();
}

Routine PagedActivity::TellTask()
{
    co_await PageActivity::TellTask();
    if (const Speaker* voice = currentPage ? currentPage->Get<Speaker>() : nullptr; voice && GuideAudio)
        co_await Tell(voice->GetClip());
}

/// StartHint and EndHint mark places on the first page only.
HintSequence PagedActivity::GetHints()
{
    if (!StartHint || pageNum > 1 || Owner().GetBelow<KnowsItsStep>())
        return PageActivity::GetHints();
    return HintSequence().Add(EndHint ? Hint::FromComponents({&*StartHint, &*EndHint})
                                      : Hint::FromComponent(*StartHint));
}
