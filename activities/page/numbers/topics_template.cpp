#include "activities/page/numbers/topics_template.h"
#include "activities/page/common/shell/quit_button.h"
#include "content/engines/common_game_handler.h"

namespace numbers {

COMPONENT(TopicsMenu);
COMPONENT(TopicsTemplate);

void TopicsTemplate::OnStart()
{
    if (CommonGameHandler* host = CommonGameHandler::instance())
        host->HideBackButton();
    if (isOneTopicOnly)
        LoadTopic(0);
}

void TopicsTemplate::LoadTopic(int topic)
{
    UnLoadTopic();
    _menu->Hide();
    _open = &Copy(*Topics.at(size_t(topic)), _stage.Get());
}

void TopicsTemplate::UnLoadTopic()
{
    QuitButton::IsPauseEnabled.Raise(true);
    if (_open)
        _open->Destroy();
    _menu->Show();
}

void TopicsTemplate::OnQuitPressed()
{
    if (_open && !isOneTopicOnly)
        UnLoadTopic();
    else if (CommonGameHandler* host = CommonGameHandler::instance())
        host->onQuit();
}

}
