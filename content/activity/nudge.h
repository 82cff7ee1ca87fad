#pragma once
#include "content/inputs/template_config_params.h"
#include "engine/motion/tween.h"

/// Makes the right answer pulse from the second mistake on, to draw attention to it. For exercises that wait for the
/// right answer. Does nothing where the child is graded.
class Nudge {
public:
    void AfterMistake(const TemplateConfigParams& use, Object& answer)
    {
        if (++_mistakes >= 2 && use.IsFeedbackAllowed())
            Tween::Punch(answer, 0.2f, 1.2f, 3);
    }
    void Reset() { _mistakes = 0; } // for the next answer

private:
    int _mistakes = 0;
};
