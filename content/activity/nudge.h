#pragma once
#include "content/inputs/template_config_params.h"
#include "engine/motion/tween.h"

/// For exercises that wait until the right answer is found: from the second mistake on, it beckons. Where the child is
/// graded, it doesn't.
class Nudge {
public:
    void AfterMistake(const TemplateConfigParams& use, Object& answer)
    {
        if (++_mistakes >= 2 && use.IsFeedbackAllowed())
            Tween::Punch(answer, 0.2f, 1.2f, 3);
    }
    void Reset() { _mistakes = 0; } // another answer is sought

private:
    int _mistakes = 0;
};
