#include "activities/page/sorting/big_small/drag_big_small_template.h"
#include "activities/page/common/shell/shuffles.h"

namespace big_small {

COMPONENT(DraggedObject_BigSmall);
COMPONENT(PageBigSmallTemplate);
COMPONENT(DragBigSmallTemplate);

Routine DraggedObject_BigSmall::GoToNextPage()
{
    co_await Seconds(1.8f);
    Page<DragBigSmallTemplate>().Celebrate();
    co_await Seconds(1);
    LoadNextPage();
}

void PageBigSmallTemplate::OnEnable()
{
    std::vector<Point3> places = PlacesOf(images);
    SwapWithAny(places);
    for (size_t i = 0; i < images.size(); ++i) {
        Point3 place = images[i]->Owner().Position();
        place._x = places[i]._x;
        images[i]->Owner().SetPosition(place);
    }
}

void PageBigSmallTemplate::SetPictures(Picture picture, Picture shadow)
{
    for (const Ref<Image>& image : images)
        image->SetPicture(picture);
    orginal->SetPicture(picture);
    shadows->Get<Image>()->SetPicture(shadow);
    for (size_t i = 0; i < shadows->ChildCount(); ++i)
        shadows->Child(i).Get<Image>()->SetPicture(shadow);
}

void DragBigSmallTemplate::OnStart()
{
    PagedActivity::OnStart();
    if (currentPage)
        StartHint = &currentPage->Get<PageBigSmallTemplate>()->images.at(2)->Owner();
    PlayHintSoon();
}

void DragBigSmallTemplate::FillPage(Object& made, size_t number)
{
    const PageData& data = PagesData.at(number);
    PageBigSmallTemplate& page = *made.Get<PageBigSmallTemplate>();
    page.SetPictures(data.orginal, data.shadow);
    page.correctAnsCount = data.correctAnsCount;
    made.Get<Speaker>()->SetClip(data.ItemSound);
}

void DragBigSmallTemplate::Celebrate() const { (HasCustomSFX ? *currentPage : Owner()).Get<Speaker>()->Play(); }

}
