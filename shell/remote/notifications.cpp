#include "shell/remote/notifications.h"
#include "backend/configuration/config_fetch_service.h"
#include "backend/services/environment_service.h"
#include "backend/services/service_factory.h"
#include "shell/remote/action_queue_manager.h"
#include "shell/remote/notify_data_presenter.h"
#include "shell/remote/queued_actions.h"
#include <algorithm>

void PerformNotification(std::string_view json)
{
    Notification notification;
    if (FromJson(json, notification) && notification)
        notification->PerformNotificationAction();
}

template <class Item, class... Values>
static void Queue(Values&&... values)
{
    ActionQueueManager::instance()->MoveToQueue(std::make_unique<Item>(std::forward<Values>(values)...));
}

void NotifyDisplayScreen::PerformNotificationAction() const { Queue<DisplayScreenAction>(*this); }
void NotifyOpenURL::PerformNotificationAction() const { Queue<OpenUrlAction>(_url); }
void OpenSceneNotif::PerformNotificationAction() const { Queue<OpenSceneAction>(_scene); }
void NotifyCustomCall::PerformNotificationAction() const
{
    NotifyDataPresenter::instance()->ExecuteFunctionality(*this);
}

void OpenFirebaseAction::PerformNotificationAction() const
{
    static std::vector<std::string> followed; // the keys that led here; a key that comes up again is ignored
    const Ref<ConfigFetchService> values = ServiceFactory::instance().EnvironmentService()._configService;
    if (!values || std::find(followed.begin(), followed.end(), _firebaseKey) != followed.end())
        return;
    followed.push_back(_firebaseKey);
    PerformNotification(values->GetValueForKey(_firebaseKey));
    followed.pop_back();
}
