#pragma once
#include "engine/ui/pointer.h"
#include "shell/popups/shrinking_popup.h"

namespace engine {
class Text;
}

/// A message with one button. The easiest way to show it is QirelUtility::ShowOneButtonPopup().
class OneButtonPopup : public ShrinkingPopup, public HearsBack {
public:
    void Show(std::string_view message, std::string_view button1Text, Action button1Callback, std::string_view title);
    void ShowLocalizedTheseKeys(std::string_view message, std::string_view buttonText, Action button1Callback,
                                std::string_view title);
    void ShowMessage(std::string_view message); // the button only closes the popup
    virtual void OnButtonPress();
    void skipButton() { DestroyGameObject(); }

    /// Adds a cross, so that the child can go on even if the button doesn't solve the problem. The cross and the back
    /// key run `leave` and close the popup. Call this after Show(), because Show() removes the cross.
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

/// Tells the child that the app must be updated, because the school's server refuses this old version. The child can't
/// close the popup.
class ForceUpdatePopup final : public OneButtonPopup {
public:
    /// If the app runs as a web page, loads the page again to get the new version. Otherwise opens the app's page in
    /// the store.
    void OnButtonPress() override;
    void DestroyGameObject() override {}

private:
    void OnStart() override;

    DESCRIBE(ForceUpdatePopup, OneButtonPopup)
};
