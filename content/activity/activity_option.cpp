#include "content/activity/activity_option.h"

void OptionStateAnimationParams::SetParamsForAttempt()
{
    showOutLine = true;
    outlineAnimationSpeed = 2;
    outlineRepetition = 0;
}

void OptionStateAnimationParams::SetParamsForHighlighting()
{
    showOutLine = true;
    outlineAnimationSpeed = 0.5f;
    outlineRepetition = 5;
}
