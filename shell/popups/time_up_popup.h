#pragma once
#include "shell/popups/shrinking_popup.h"

namespace engine {
class Text;
}

/// Tells the child that a recording has reached its longest time.
class TimeUpPopup : public ShrinkingPopup {
public:
    /// Shows a message. Texts are given as keys of the dictionary. `title` is ignored: the popup keeps its own title.
    void ShowLocalizedTheseKeys(std::string_view message, std::string_view buttonText, Action button1Callback,
                                std::string_view title);
    /// Shows a message that contains a time limit. In the dictionary, this message has the digit 5 as a
    /// placeholder for the limit. This function replaces the 5 with `timeLimit`, such as "02:30".
    void ShowTimeupLimitWithMessage(std::string_view messageKey, std::string_view timeLimit, Action button1Callback);
    void OnButtonPress();
    void skipButton() { DestroyGameObject(); }

private:
    Ref<Text> _title;
    Ref<Text> _message;
    Ref<Text> _buttonText;
    Action _buttonCallback;

    DESCRIBE(TimeUpPopup, ShrinkingPopup, _title, _message, _buttonText, OnButtonPress, skipButton)
};

class TimeUpPopupUI final : public TimeUpPopup {
    DESCRIBE(TimeUpPopupUI, TimeUpPopup)
};
