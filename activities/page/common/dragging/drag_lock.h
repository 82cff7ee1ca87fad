#pragma once
#include "engine/core.h"

/// Base of components that let a child drag only one thing in the scene at a time. StartDrag_AllAboutMe() begins a drag
/// and closes the lock (see draggable_object_parent.h). The lock opens when the thing is back in its place. If the
/// thing stays on its target, the activity has to open the lock with Release() or SetIsDragging(false).
class DragLock : public Component {
public:
    static inline Ref<DragLock> Instance; // the lock that was made last
    static void Release()
    {
        if (Instance)
            Instance->isDragging = false;
    }

    void SetIsDragging(bool dragging) { isDragging = dragging; }
    bool isDragging = false;

protected:
    void OnCreate() override { Instance = this; }

private:
    DESCRIBE(DragLock, Component, SetIsDragging)
};
