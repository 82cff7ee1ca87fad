#pragma once
#include "engine/core.h"

/// Lets a bubble rise from below the screen now and then. The bubble fades and finally bursts.
class BubbleEffect final : public Component {
public:
    void ResetTimer(); // makes a bubble now, and chooses the time of the next one

private:
    void OnStart() override { ResetTimer(); }
    void OnFrame() override;
    void MakeBubble();

    Ref<Object> bubble, parentObj, gameCanvasRectTransfrom;
    float currentTimer = 0, nextTimer = 0;

    DESCRIBE(BubbleEffect, Component, bubble, parentObj, gameCanvasRectTransfrom, ResetTimer)
};
