#pragma once
#include "engine/core.h"

/// Base of components that let a child drag only one thing in the scene at a time. This concerns things whose drag
/// begins with DraggableObjectParent::StartDrag_AllAboutMe(). `isDragging` is then true until the thing is back in its
/// place. If the thing stays on its target, the activity has to call Release() or SetIsDragging(false).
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
