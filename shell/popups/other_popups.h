#pragma once
#include "shell/screens/screen_base.h"

namespace engine {
class Text;
}

/// Asks before the child is signed out.
class LogoutConfirmationPopup final : public ScreenBase {
public:
    void Logout();
    void Dismiss();

    /// If true, Logout() opens the parental gate first, as only a grown-up can sign the child in again.
    bool _asksGrownUp = true;

    DESCRIBE(LogoutConfirmationPopup, ScreenBase, Logout, Dismiss)
};

class ContentPlayPopup final : public ScreenBase {
    DESCRIBE(ContentPlayPopup, ScreenBase)
};

/// Praises the child when all exercises are done. It disappears by itself, or when the child taps it.
class WinScreenUI final : public ScreenBase {
public:
    void Show(Action triggerOrClickListener);
    void OnClick();

private:
    void InvokeAndDestroy();

    DESCRIBE(WinScreenUI, ScreenBase, OnClick, InvokeAndDestroy)
};

/// A short message that is part of a screen. It disappears by itself.
class QirelMessagePopUP final : public Component {
public:
    void EnableQirelPopUp(std::string_view keyString);

private:
    void OnCreate() override;
    void FoldUp();
    Ref<Text> _text;

    DESCRIBE(QirelMessagePopUP, Component, _text, EnableQirelPopUp, FoldUp)
};
