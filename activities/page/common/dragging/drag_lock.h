#pragma once
#include "engine/core.h"

/// Base of a component that lets only one thing of its scene be dragged at a time. Whatever has flown home opens the
/// lock; a landing doesn't, unless the scene binds SetIsDragging(false) to it.
class DragLock : public Component {
public:
    static inline Ref<DragLock> Instance; // the one made last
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
