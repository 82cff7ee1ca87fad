#include "activities/page/common/dragging/drag_animal_template.h"
#include "activities/page/common/shell/page_sounds.h"
#include "content/engines/common_game_handler.h"
#include "engine/ui/button.h"

COMPONENT(DragAnimalTemplate);

void DragAnimalTemplate::OnStart()
{
    if (CommonGameHandler* host = CommonGameHandler::instance())
        host->playBGmusic(_bgmusic);
    PagedActivity::OnStart();
    PlayHintSoon();
}

void DragAnimalTemplate::FillPage(Object& page, size_t number)
{
    const PageData& data = PagesData.at(number);
    PageTemplateManager& manager = *page.Get<PageTemplateManager>();
    for (size_t i = 0; i < manager.images.size(); ++i)
        manager.images[i]->SetPicture(data.images.at(i));
    const Object& target = page.Child(0);
    target.Get<Image>()->SetPicture(data.images.at(0));
    target.Get<Speaker>()->SetClip(data.ItemSound);
    manager.RandomAnswers = data.RandomAnswers;
    manager.correctAnsCount = data.correctAnsCount;
}

void DragAnimalTemplate::ShowWinScreen()
{
    if (const CommonGameHandler* host = CommonGameHandler::instance(); host && host->_backButton)
        host->_backButton->SetUsable(false);
    Win();
}

void DragAnimalTemplate::PlayRightSFX() { PageSounds::Say(CelebrationSfx); }
