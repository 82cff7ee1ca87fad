#pragma once
#include "engine/core.h"

namespace engine {
class Slider;
class Text;
}

/// The page a child is on, out of how many: as a bar, as numbers, or both.
class ProgressDisplay final : public Component {
public:
    void SetProgress(int currentValue, int maxValue); // pages count from 0

private:
    Ref<Slider> _progresSlider; // may be null
    Ref<engine::Text> _progressTxt;

    DESCRIBE(ProgressDisplay, Component, _progresSlider, _progressTxt)
};
