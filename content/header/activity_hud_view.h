#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"

namespace engine {
class Button;
}

/// The parts that every header has: a back button, a button that opens a text to read (instructionButton), and a
/// background behind them.
class ActivityHudView final : public Component {
public:
    Action OnBackButton;
    Action OnInstructionButton;

    void OnBackButtonClick() const;        // bound to backButton
    void OnInstructionButtonClick() const; // bound to instructionButton
    void SetInteractivity(bool value);
    void SetBackgroundShown(bool shown);
    void Show();
    void Hide();

    Ref<Object> bakcground; // may be null
    Needed<Button> backButton;
    Needed<Button> instructionButton;

private:
    void SetAllShown(bool shown);

    DESCRIBE(ActivityHudView, Component, bakcground, backButton, instructionButton, OnBackButtonClick,
             OnInstructionButtonClick)
};
