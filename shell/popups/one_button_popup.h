#pragma once
#include "engine/ui/pointer.h"
#include "shell/popups/shrinking_popup.h"

namespace engine {
class Text;
}

/// A message with one button. Mostly shown through QirelUtility.
class OneButtonPopup : public ShrinkingPopup, public HearsBack {
public:
    void Show(std::string_view message, std::string_view button1Text, Action button1Callback, std::string_view title);
    void ShowLocalizedTheseKeys(std::string_view message, std::string_view buttonText, Action button1Callback,
                                std::string_view title);
    void ShowMessage(std::string_view message); // the button only closes it
    virtual void OnButtonPress();
    void skipButton() { DestroyGameObject(); }

    /// Also shows a cross, in case the button doesn't help. The cross and the back key run `leave` and close the popup.
    /// This only holds for the present message.
    void OfferWayOut(Action leave);
    void Leave();
    bool HearBack() override;

protected:
    Ref<Text> _title;
    Ref<Text> _message;
    Ref<Text> _buttonText;

private:
    Action _buttonCallback;
    Action _leave;

    DESCRIBE(OneButtonPopup, ShrinkingPopup, _title, _message, _buttonText, ShowMessage, OnButtonPress, skipButton,
             Leave)
};

/// Shown when this app is too old for the school. The child can't close it.
class ForceUpdatePopup final : public OneButtonPopup {
public:
    void OnButtonPress() override; // opens the app's page in the store, or loads the web page again
    void DestroyGameObject() override {}

private:
    void OnStart() override;

    DESCRIBE(ForceUpdatePopup, OneButtonPopup)
};
