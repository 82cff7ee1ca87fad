#pragma once
#include "engine/core.h"

/// On the image of a bar that creeps on as the pages pass.
class PageProgressBar final : public Component {
public:
    void Set(float part); // at once
    void GrowTo(float part) { _amount = part; }
    float Value() const;

private:
    void OnFrame() override;
    void Draw(float part);

    bool _scaled = false; // the image is stretched, not filled
    float _amount = 0;

    DESCRIBE(PageProgressBar, Component, _scaled)
};
