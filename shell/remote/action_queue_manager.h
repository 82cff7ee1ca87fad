#pragma once
#include "core/single/persistent_singleton.h"
#include "shell/remote/action_queue_item.h"
#include <memory>

/// Runs the actions of push messages one at a time, the most urgent first. An action waits until the child is in a
/// scene where the action may run. Actions only run in scenes with a UILockProvider. Scenes with games or exercises
/// have none, so messages never interrupt them.
class ActionQueueManager final : public PersistentSingleton<ActionQueueManager> {
public:
    using FindHandler = Function<void(ActionQueueItem&)>;

    void MoveToQueue(std::unique_ptr<ActionQueueItem> item);
    void ExecuteHighestPriority();
    void CurrentIndexItemExpired(); // drops the running action or, if none is running, the next one

    /// Registers a function for actions whose _requiresExternalHandler() returns true. To run such an action, the
    /// manager calls `handler` and not ShowAction(). Returns a number with which you can unregister the function.
    uint32_t RegisterExternalHandler(FindHandler handler);
    void UnregisterExternalHandler(uint32_t handler);

private:
    using Queue = std::vector<std::shared_ptr<ActionQueueItem>>;
    void OnCreate() override;
    void OnSceneLoaded(std::string_view scene);
    void OnCurrentItemRetire();
    void ReleaseLock();
    void Sort();
    void Clear(); // drops the waiting actions when a child signs out, as they were for this child
    void HandOver(ActionQueueItem& item);

    Queue _activeQueue;
    Queue _dormantQueue;
    std::shared_ptr<ActionQueueItem> _running; // the action that runs now, for which the manager has the lock
    std::vector<std::pair<uint32_t, FindHandler>> _externalHandler;
    uint32_t _lastHandler = 0;

    DESCRIBE(ActionQueueManager, PersistentSingleton<ActionQueueManager>, ExecuteHighestPriority)
};
