#include "content/header/progress_display.h"
#include "engine/text/text.h"
#include "engine/ui/slider.h"
#include <algorithm>
#include <fmt/format.h>

COMPONENT(ProgressDisplay);

void ProgressDisplay::SetProgress(int currentValue, int maxValue)
{
    if (_progresSlider) {
        _progresSlider->SetHighest(float(maxValue));
        _progresSlider->Set(float(std::max(0, currentValue)));
    }
    if (_progressTxt)
        _progressTxt->SetText(fmt::format("{}/{}", std::min(currentValue + 1, maxValue), maxValue));
}
