#include "activities/page/common/dragging/drag_template_engine.h"
#include "activities/page/common/dragging/page_template_manager.h"
#include "activities/page/common/shell/page_sounds.h"

COMPONENT(DragTemplateEngine);

void DragTemplateEngine::OnStart()
{
    PagedActivity::OnStart();
    const PageTemplateManager* page = currentPage ? currentPage->Get<PageTemplateManager>() : nullptr;
    if (page && !page->images.empty())
        StartHint = &page->images.at(0)->Owner();
    PlayHintSoon();
}

void DragTemplateEngine::PlayRightSFX() { PageSounds::Say(CelebrationSfx); }
