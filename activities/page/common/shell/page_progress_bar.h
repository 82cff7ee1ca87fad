#pragma once
#include "engine/core.h"

/// A progress bar that grows smoothly from page to page. Put it on the bar's Image.
class PageProgressBar final : public Component {
public:
    void Set(float part); // shows this value at once; `part` is from 0 to 1
    void GrowTo(float part) { _amount = part; }
    float Value() const;

private:
    void OnFrame() override;
    void Draw(float part);

    bool _scaled = false; // true: stretches the image; false: uncovers more of it
    float _amount = 0;

    DESCRIBE(PageProgressBar, Component, _scaled)
};
