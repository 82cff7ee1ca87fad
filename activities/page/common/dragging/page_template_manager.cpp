#include "activities/page/common/dragging/page_template_manager.h"
#include "activities/page/common/shell/shuffles.h"

COMPONENT(PageTemplateManager);

void PageTemplateManager::OnEnable()
{
    if (RandomAnswers)
        SwapPictures();
}

void PageTemplateManager::SwapPictures()
{
    std::vector<Point3> imagesPos = PlacesOf(images);
    SwapWithAny(imagesPos);
    PutOnPlaces(images, imagesPos);
}
