#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"

namespace engine {
class Button;
}

/// The parts that the header of every activity has: a background and two buttons. In spite of its name,
/// instructionButton doesn't show the instruction. It opens what the child should read before answering.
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
