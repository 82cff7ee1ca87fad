#include "activities/page/sorting/matching_grid/matching_template.h"
#include "activities/page/common/shell/page_sounds.h"
#include "activities/page/common/shell/shuffles.h"

namespace matching_grid {

COMPONENT(DraggedObject_matching);
COMPONENT(MatchingPageTemplate);
COMPONENT(MatchingTemplate);

Tween DraggedObject_matching::FlashDark()
{
    Get<Image>()->_takesTouches = false;
    return WaitingItem::FlashDark().Then([this] { Get<Image>()->_takesTouches = true; });
}

void DraggedObject_matching::Refuse()
{
    PageSounds::Wrong();
    ReturnToPos();
}

Routine DraggedObject_matching::GoToNextPage()
{
    co_await Seconds(1.8f);
    PageSounds::Effect(Page<MatchingTemplate>().CelebrationSFX);
    co_await Seconds(1);
    LoadNextPage();
}

void MatchingPageTemplate::OnStart()
{
    std::vector<Point3> places = PlacesOf(selections);
    SwapWithAnother(places);
    PutOnPlaces(selections, places);
}

void MatchingTemplate::OnStart()
{
    PagedActivity::OnStart();
    if (currentPage)
        StartHint = &currentPage->Get<MatchingPageTemplate>()->selections.at(0)->Owner();
    PlayHintSoon();
}

void MatchingTemplate::FillPage(Object& made, size_t number)
{
    const PageData& data = PagesData.at(number);
    MatchingPageTemplate& page = *made.Get<MatchingPageTemplate>();
    for (size_t i = 0; i < data.selections.size(); ++i) {
        page.selections.at(i)->SetPicture(data.selections.at(i));
        page.matchedItems.at(i)->SetPicture(data.matchedItems.at(i));
    }
    page.ItemSound = data.ItemSound;
    page.correctAnsCount = data.correctAnsCount;
}

}
