#include "shell/remote/notify_data_presenter.h"
#include "backend/services/metadata_service.h"
#include "shell/remote/action_queue_manager.h"
#include "shell/remote/queued_actions.h"

COMPONENT(NotifyDataPresenter);

void NotifyDataPresenter::ExecuteFunctionality(const NotifyCustomCall& call)
{
    if (call._methodName == "PlayContent") {
        std::string contentId;
        PlayContent(FromJson(call._parameters._text, contentId) ? contentId : call._parameters._text);
    } else if (call._methodName == "OnInviteFriends")
        OnInviteFriends();
    else if (call._methodName == "NavigateToAvatar")
        NavigateToAvatar();
}

void NotifyDataPresenter::PlayContent(std::string_view contentId)
{
    const ContentMetadata* content = Metadata().GetContentMetadata(contentId);
    if (!content)
        return LogError("Content not found for contentId = {}", contentId);
    ActionQueueManager::instance()->MoveToQueue(std::make_unique<PlayContentAction>(*content));
}

void NotifyDataPresenter::OnInviteFriends()
{
    ActionQueueManager::instance()->MoveToQueue(std::make_unique<InviteFriendsAction>([] {}, [] {}));
}

void NotifyDataPresenter::NavigateToAvatar()
{
    ActionQueueManager::instance()->MoveToQueue(std::make_unique<AvatarNavigateAction>());
}
