#pragma once
#include "core/single/persistent_singleton.h"
#include "shell/remote/action_queue_item.h"
#include <memory>

/// Runs the actions of push messages one at a time, the most urgent first, while the scene's UI lock is free. Those for
/// other scenes sleep until one of these shows.
class ActionQueueManager final : public PersistentSingleton<ActionQueueManager> {
public:
    using FindHandler = Function<void(ActionQueueItem&)>;

    void MoveToQueue(std::unique_ptr<ActionQueueItem> item);
    void ExecuteHighestPriority();
    void CurrentIndexItemExpired(); // the first one isn't wanted any more

    uint32_t RegisterExternalHandler(FindHandler handler); // gives the number to unregister it
    void UnregisterExternalHandler(uint32_t handler);

private:
    using Queue = std::vector<std::shared_ptr<ActionQueueItem>>;
    void OnCreate() override;
    void OnSceneLoaded(std::string_view scene);
    void OnCurrentItemRetire();
    void ReleaseLock();
    void Sort();
    void Clear(); // what waits; it was for the child who has signed out
    void HandOver(ActionQueueItem& item);

    Queue _activeQueue;
    Queue _dormantQueue;
    std::shared_ptr<ActionQueueItem> _running; // has the lock
    std::vector<std::pair<uint32_t, FindHandler>> _externalHandler;
    uint32_t _lastHandler = 0;

    DESCRIBE(ActionQueueManager, PersistentSingleton<ActionQueueManager>, ExecuteHighestPriority)
};
