#include "templates/reading_books/static_pages/page_by_page.h"
#include "content/header/activity_hud_view.h"
#include "content/header/hud_behaviors.h"
#include "content/hints/way_on.h"
#include "core/audio/audio_manager.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/input.h"
#include "engine/ui/pointer.h"
#include "engine/ui/toggle.h"

namespace static_pages {

static void SetState(Button& button, bool enabled)
{
    button.SetUsable(enabled);
    button.Get<CanvasGroup>()->SetOpacity(enabled ? 1 : 0.4f);
}

bool PageByPage::MustReachTheEnd() const
{
    return Header && ConfigParams().IsHeaderAllowed() && !ConfigParams().isCompletePreviously;
}

void PageByPage::OnDataResolved()
{
    LessonActivity::OnDataResolved();
    for (int page = 0; page < Progress().TotalPages; ++page)
        _pageToggles.emplace_back(Copy(*_togglePrefab, _toggleGroup.Get()).Get<Toggle>())->Show();
    _nextButton->_click.Add(this, [this] { OnNextButtonClick(); });
    _prevButton->_click.Add(this, [this] { OnPrevButtonClick(); });
    if (MustReachTheEnd())
        Header->Do(HudCommand::HIDE_BACK_BUTTON);
}

void PageByPage::ShowActivePage()
{
    const int page = Progress().ActivePage;
    _wantsToGoOn = false;
    UpdateUI();
    PopulateInput(size_t(page));
    _controls->SetShown(Progress().TotalPages > 1);
    SetState(*_prevButton, page > 0);
    UpdateNextButtonState(page + 1 < Progress().TotalPages);
    for (size_t each = 0; each < _pageToggles.size(); ++each)
        _pageToggles[each]->SetSilently(int(each) == page);
}

void PageByPage::UpdateNextButtonState(bool enabled)
{
    SetState(*_nextButton, enabled);
    LeadOut(!enabled);
    if (enabled || !MustReachTheEnd())
        return;
    NoteDone();
    Header->Do(HudCommand::SHOW_BACK_BUTTON);
}

/// On the last page, hints lead the child to the Back button. They wait as long as the hints for the "next" button on
/// other pages, because the child needs time to read.
void PageByPage::LeadOut(bool isLastPage)
{
    if (!Header)
        return;
    WayOn& back = *dynamic_cast<DefaultHudBehavior&>(*Header).activityHudView->backButton->Get<WayOn>();
    back._patience = _nextButton->Get<WayOn>()->_patience;
    back.SwitchOn(isLastPage);
}

void PageByPage::OnFrame()
{
    const PointerState& finger = Input::Pointer();
    const Object& next = _nextButton->Owner();
    if (finger._wentDown && !_nextButton->IsUsable() &&
        Contains(next.LocalRect(), Pointers::PlaceOn(next, finger._position)))
        _wantsToGoOn = true;
}

void PageByPage::TurnBy(int pages)
{
    const int page = Progress().ActivePage + pages;
    if (page < 0 || page >= Progress().TotalPages)
        return;
    AudioManager::instance()->StopFeedbackSfx();
    Progress().ActivePage = page;
    ShowActivePage();
}

}
