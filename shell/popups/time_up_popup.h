#pragma once
#include "shell/popups/shrinking_popup.h"

namespace engine {
class Text;
}

/// Tells the child that a recording has reached its longest time.
class TimeUpPopup : public ShrinkingPopup {
public:
    /// Ignores `title` and leaves the popup's title as it is.
    void ShowLocalizedTheseKeys(std::string_view message, std::string_view buttonText, Action button1Callback,
                                std::string_view title);
    /// Puts `timeLimit`, such as "02:05", in place of each "5" in the message.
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
