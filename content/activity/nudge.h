#pragma once
#include "content/inputs/template_config_params.h"
#include "engine/motion/tween.h"

/// Helps in exercises that wait until the child finds the right answer: from the second mistake on, the right answer
/// pulses. Does nothing in assessments that allow no feedback.
class Nudge {
public:
    void AfterMistake(const TemplateConfigParams& use, Object& answer)
    {
        if (++_mistakes >= 2 && use.IsFeedbackAllowed())
            Tween::Punch(answer, 0.2f, 1.2f, 3);
    }
    void Reset() { _mistakes = 0; } // call it before the next question

private:
    int _mistakes = 0;
};
