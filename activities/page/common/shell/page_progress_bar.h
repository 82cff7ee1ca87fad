#pragma once
#include "engine/core.h"

/// Belongs on the image of a progress bar, which grows smoothly as the pages pass.
class PageProgressBar final : public Component {
public:
    void Set(float part); // jumps there instead of growing
    void GrowTo(float part) { _amount = part; }
    float Value() const;

private:
    void OnFrame() override;
    void Draw(float part);

    bool _scaled = false; // stretches the image instead of filling it
    float _amount = 0;

    DESCRIBE(PageProgressBar, Component, _scaled)
};
