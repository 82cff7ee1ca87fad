#pragma once
#include "engine/core.h"

/// An action that a push message asks for, such as opening a web page. The action waits in the ActionQueueManager until
/// the child is in a scene where the action may run.
class ActionQueueItem {
public:
    using SceneNames = std::vector<std::string>;
    static inline const SceneNames ALL_SCENES;

    explicit ActionQueueItem(int priority, SceneNames validScenes = ALL_SCENES)
        : _priority(priority), _validScenes(std::move(validScenes))
    {}
    virtual ~ActionQueueItem() = default;

    const int _priority; // actions with a lower number run first
    const SceneNames _validScenes;
    bool IsValidIn(std::string_view scene) const;

    virtual void ShowAction() = 0; // must call Retire() when the action is done, perhaps in a later frame
    virtual void EndAction() {}    // called after Retire
    /// Return true if other code should carry out this action in place of ShowAction(). The other code registers a
    /// function for this with ActionQueueManager::RegisterExternalHandler().
    virtual bool _requiresExternalHandler() const { return false; }

    Action RetireHandler; // set while the action runs
    void Retire();
};
