#pragma once
#include "engine/core.h"

/// Something that a push message does on the child's screen. It waits in the ActionQueueManager for its turn, which
/// only comes while one of its valid scenes is open.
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
    virtual bool _requiresExternalHandler() const { return false; } // see ActionQueueManager::RegisterExternalHandler

    Action RetireHandler; // set while the action runs
    void Retire();
};
