#pragma once
#include "core/vocabulary/spoken_texts.h"
#include "engine/core.h"

namespace engine {
class Button;
class Text;
}

/// The statement or instruction of a page, with a button to hear it.
class QuestionText : public Component {
public:
    void ShowQuestion(const ActivityInstruction& activityInstruction);
    void OnSoundButtonClick();
    void Disable() { Hide(); }

    static constexpr std::string_view Gap = "{0}";      // where a word is missing
    static std::string WithGaps(std::string_view text); // as the child reads it

protected:
    Ref<Text> _questionTxt;
    Ref<Button> _soundButton;
    ActivityInstruction _activityInstruction;

    DESCRIBE(QuestionText, Component, _questionTxt, _soundButton, OnSoundButtonClick, Disable)
};
