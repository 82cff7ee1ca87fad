#pragma once
#include "engine/core.h"

/// Base of components that let a child drag only one thing in the scene at a time. When a drag begins, the lock closes.
/// When the thing is back in its place, the lock opens. If the thing stays on its target, the lock doesn't open by
/// itself: the activity has to call Release(), or its data file SetIsDragging(false), before the child can drag the
/// next thing.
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
