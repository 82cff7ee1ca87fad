#pragma once
#include "core/single/persistent_singleton.h"
#include "shell/remote/action_queue_item.h"
#include <memory>

/// Runs the actions of push messages one at a time, the most urgent first, while the scene's UI lock is free. Actions
/// for other scenes wait until one of those shows.
class ActionQueueManager final : public PersistentSingleton<ActionQueueManager> {
public:
    using FindHandler = Function<void(ActionQueueItem&)>;

    void MoveToQueue(std::unique_ptr<ActionQueueItem> item);
    void ExecuteHighestPriority();
    void CurrentIndexItemExpired(); // drops the first action

    uint32_t RegisterExternalHandler(FindHandler handler); // returns the number to unregister it
    void UnregisterExternalHandler(uint32_t handler);

private:
    using Queue = std::vector<std::shared_ptr<ActionQueueItem>>;
    void OnCreate() override;
    void OnSceneLoaded(std::string_view scene);
    void OnCurrentItemRetire();
    void ReleaseLock();
    void Sort();
    void Clear(); // drops what waits: it was for the child who has signed out
    void HandOver(ActionQueueItem& item);

    Queue _activeQueue;
    Queue _dormantQueue;
    std::shared_ptr<ActionQueueItem> _running; // the action that has the scene's UI lock
    std::vector<std::pair<uint32_t, FindHandler>> _externalHandler;
    uint32_t _lastHandler = 0;

    DESCRIBE(ActionQueueManager, PersistentSingleton<ActionQueueManager>, ExecuteHighestPriority)
};
