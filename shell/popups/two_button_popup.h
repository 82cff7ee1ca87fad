#pragma once
#include "engine/scene/needed.h"
#include "engine/ui/pointer.h"
#include "shell/popups/shrinking_popup.h"

namespace engine {
class Text;
}

/// A question with two answers. ShowCross() adds a cross, with which the child can close the popup without an answer.
class TwoButtonPopup : public ShrinkingPopup {
public:
    void Show(std::string_view message, std::string_view button1Text, Action button1Callback,
              std::string_view button2Text, Action button2Callback, std::string_view title);
    void ShowCross();
    void OnButton1();
    void OnButton2();

private:
    Ref<Text> _title;
    Ref<Text> _message;
    Needed<Text> _button1Text;
    Needed<Text> _button2Text;
    Action _button1Callback;
    Action _button2Callback;

    DESCRIBE(TwoButtonPopup, ShrinkingPopup, _title, _message, _button1Text, _button2Text, OnButton1, OnButton2)
};

/// Asks before a recording is thrown away.
class ContentDiscardPopUp final : public TwoButtonPopup {
    DESCRIBE(ContentDiscardPopUp, TwoButtonPopup)
};
/// The popup for questions in the authoring tools. If the popup has a cross, the Escape key presses the cross.
/// Otherwise the key gives the second answer.
class ToolsQuitPopup final : public TwoButtonPopup, public HearsBack {
public:
    bool HearBack() override;
    bool _canBeEscaped = true; // set this to false if the second answer would lose work

    DESCRIBE(ToolsQuitPopup, TwoButtonPopup)
};
