#pragma once
#include "core/single/persistent_singleton.h"
#include "shell/remote/action_queue_item.h"
#include <memory>

/// Runs the actions of push messages one at a time, the most urgent first, while the scene's UILockProvider is free.
/// Actions that aren't valid in this scene wait until one of their scenes is shown.
class ActionQueueManager final : public PersistentSingleton<ActionQueueManager> {
public:
    using FindHandler = Function<void(ActionQueueItem&)>;

    void MoveToQueue(std::unique_ptr<ActionQueueItem> item);
    void ExecuteHighestPriority();
    void CurrentIndexItemExpired(); // drops the first action

    /// Adds a function that runs actions with _requiresExternalHandler(), in place of their ShowAction(). Returns the
    /// number with which you can unregister it.
    uint32_t RegisterExternalHandler(FindHandler handler);
    void UnregisterExternalHandler(uint32_t handler);

private:
    using Queue = std::vector<std::shared_ptr<ActionQueueItem>>;
    void OnCreate() override;
    void OnSceneLoaded(std::string_view scene);
    void OnCurrentItemRetire();
    void ReleaseLock();
    void Sort();
    void Clear(); // drops the waiting actions, as they were for the child who has signed out
    void HandOver(ActionQueueItem& item);

    Queue _activeQueue;
    Queue _dormantQueue;
    std::shared_ptr<ActionQueueItem> _running; // the action that has the scene's UI lock
    std::vector<std::pair<uint32_t, FindHandler>> _externalHandler;
    uint32_t _lastHandler = 0;

    DESCRIBE(ActionQueueManager, PersistentSingleton<ActionQueueManager>, ExecuteHighestPriority)
};
