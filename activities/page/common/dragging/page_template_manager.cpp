#include "activities/page/common/dragging/page_template_manager.h"
#include "activities/page/common/shell/shuffles.h"

COMPONENT(PageTemplateManager);

void PageTemplateManager::OnEnable()
{
    imagesPos = PlacesOf(images);
    if (!RandomAnswers)
        return;
    SwapWithAny(imagesPos);
    PutOnPlaces(images, imagesPos);
}
