#pragma once
#include "engine/core.h"

/// Base of a component that lets only one thing in its scene be dragged at a time. The lock opens when a thing has
/// flown home. It stays closed when a thing lands, unless the scene then calls SetIsDragging(false).
class DragLock : public Component {
public:
    static inline Ref<DragLock> Instance; // the lock made last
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
