#pragma once
#include "engine/core.h"

/// Now and then a bubble rises from below the screen, pales and pops.
class BubbleEffect final : public Component {
public:
    void ResetTimer(); // makes one now, and sets the time for the next

private:
    void OnStart() override { ResetTimer(); }
    void OnFrame() override;
    void MakeBubble();

    Ref<Object> bubble, parentObj, gameCanvasRectTransfrom;
    float currentTimer = 0, nextTimer = 0;

    DESCRIBE(BubbleEffect, Component, bubble, parentObj, gameCanvasRectTransfrom, ResetTimer)
};
