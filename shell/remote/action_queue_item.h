#pragma once
#include "engine/core.h"

/// Something that a push message wants to do on the child's screen. It waits until nothing else holds the screen and
/// one of its valid scenes shows.
class ActionQueueItem {
public:
    using SceneNames = std::vector<std::string>;
    static inline const SceneNames ALL_SCENES;

    explicit ActionQueueItem(int priority, SceneNames validScenes = ALL_SCENES)
        : _priority(priority), _validScenes(std::move(validScenes))
    {}
    virtual ~ActionQueueItem() = default;

    const int _priority; // lower ones run first
    const SceneNames _validScenes;
    bool IsValidIn(std::string_view scene) const;

    virtual void ShowAction() = 0; // calls Retire when it is done, at once or later
    virtual void EndAction() {}
    virtual bool _requiresExternalHandler() const { return false; }

    Action RetireHandler; // set while it runs
    void Retire();
};
