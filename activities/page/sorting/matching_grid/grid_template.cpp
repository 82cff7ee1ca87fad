#include "activities/page/sorting/matching_grid/grid_template.h"
#include "activities/page/common/shell/page_sounds.h"
#include "activities/page/common/shell/shuffles.h"
#include "engine/text/text.h"

namespace matching_grid {

COMPONENT(DraggedObject_grid);
COMPONENT(GridPageTemplate);
COMPONENT(GridTemplate);

void DraggedObject_grid::Refuse()
{
    PageSounds::Effect(Page<GridTemplate>().wrongSfx);
    WiggleAndReturn();
}

void GridTemplate::OnStart()
{
    PagedActivity::OnStart();
    if (currentPage)
        StartHint = &currentPage->Get<GridPageTemplate>()->_selections.at(0)->Owner();
    PlayHintSoon();
}

/// Shows the picture in the first images below the panel, as many as the panel has child objects. Any further images
/// stay as they are.
static void FillPanel(const Object& panel, Picture picture)
{
    const std::vector<Image*> images = panel.GetAllBelow<Image>();
    for (size_t i = 0; i < panel.ChildCount() && i < images.size(); ++i)
        images[i]->SetPicture(picture);
}

Routine GridTemplate::TellTask()
{
    co_await PagedActivity::TellTask();
    if (currentPage)
        co_await Tell(PageSounds::From(currentPage->Get<GridPageTemplate>()->ItemSound, 0));
}

void GridTemplate::FillPage(Object& made, size_t number)
{
    const PageData& data = PagesData.at(number);
    GridPageTemplate& page = *made.Get<GridPageTemplate>();
    for (size_t i = 0; i < data.selections.size(); ++i)
        page._selections.at(i)->Owner().GetBelow<Text>()->SetText(data.selections.at(i));
    page.ItemSound = {PageSounds::From(data.ItemSound, 0)};
    page._operation->SetPicture(data.operation);
    for (size_t i = 0; i < page._gridPanels.size(); ++i)
        FillPanel(*page._gridPanels[i], data.gridItems.at(i));
    page.correctAnsCount = data.correctAnsCount;

    std::vector<Point3> places = PlacesOf(page._selections);
    SwapWithAnother(places);
    PutOnPlaces(page._selections, places);
}

}
