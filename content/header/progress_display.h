#pragma once
#include "engine/core.h"

namespace engine {
class Slider;
class Text;
}

/// Shows which page the child is on, and how many there are: as a bar, as numbers, or both.
class ProgressDisplay final : public Component {
public:
    void SetProgress(int currentValue, int maxValue); // `currentValue` is the page, counted from 0

private:
    Ref<Slider> _progresSlider; // may be null
    Ref<engine::Text> _progressTxt;

    DESCRIBE(ProgressDisplay, Component, _progresSlider, _progressTxt)
};
