#pragma once
#include "core/vocabulary/content_metadata.h"
#include "shell/remote/action_queue_item.h"
#include "shell/remote/notifications.h"

/// Most push messages may interrupt the child only in these scenes.
inline const ActionQueueItem::SceneNames HomeScenes{"HomeScene", "HomeSceneFlatButtons"};

struct OpenSceneAction final : ActionQueueItem {
    explicit OpenSceneAction(std::string scene) : ActionQueueItem(1), _sceneName(std::move(scene)) {}
    void ShowAction() override;
    std::string _sceneName;
};
struct AvatarNavigateAction final : ActionQueueItem {
    AvatarNavigateAction() : ActionQueueItem(2, HomeScenes) {}
    void ShowAction() override;
};
struct PlayContentAction final : ActionQueueItem {
    explicit PlayContentAction(ContentMetadata metadata)
        : ActionQueueItem(4, HomeScenes), _metadata(std::move(metadata))
    {}
    void ShowAction() override { Retire(); }
    ContentMetadata _metadata;
};
struct InviteFriendsAction final : ActionQueueItem {
    InviteFriendsAction(Action invite, Action share)
        : ActionQueueItem(4, HomeScenes), _fbAction(std::move(invite)), _shareAction(std::move(share))
    {}
    void ShowAction() override { Retire(); }
    Action _fbAction;
    Action _shareAction;
};
struct DisplayScreenAction final : ActionQueueItem {
    explicit DisplayScreenAction(NotifyDisplayScreen screen)
        : ActionQueueItem(5, HomeScenes), _displayScreen(std::move(screen))
    {}
    void ShowAction() override;
    NotifyDisplayScreen _displayScreen;
};
struct OpenUrlAction final : ActionQueueItem {
    explicit OpenUrlAction(std::string url) : ActionQueueItem(5, HomeScenes), _url(std::move(url)) {}
    void ShowAction() override;
    std::string _url;
};
