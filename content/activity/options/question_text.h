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
    void SetSoundButtonUsable(bool usable);

    /// What is read for a gap: texts have "{0}" there.
    static std::string WithGaps(std::string_view text);

protected:
    Ref<Text> _questionTxt;
    Ref<Button> _soundButton;
    ActivityInstruction _activityInstruction;

    DESCRIBE(QuestionText, Component, _questionTxt, _soundButton, OnSoundButtonClick, Disable)
};
