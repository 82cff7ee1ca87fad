#include "shell/popups/other_popups.h"
#include "engine/device/device.h"
#include "engine/motion/tween.h"
#include "engine/text/text.h"
#include "shell/language/localized_text.h"
#include "shell/popups/qirel_utility.h"
#include "shell/screens/ui_manager.h"

COMPONENT(LogoutConfirmationPopup);
COMPONENT(ContentPlayPopup);
COMPONENT(WinScreenUI);
COMPONENT(QirelMessagePopUP);

void LogoutConfirmationPopup::Logout()
{
    _asksGrownUp ? Device::Gate(&QirelUtility::SignOut) : QirelUtility::SignOut();
}

void LogoutConfirmationPopup::Dismiss() { UIManager::DestroyUI<LogoutConfirmationPopup>(); }

// ---- the end of the exercises ----

void WinScreenUI::Show(Action triggerOrClickListener)
{
    _backButtonListener = std::move(triggerOrClickListener);
    After(6, "InvokeAndDestroy");
}

void WinScreenUI::OnClick()
{
    Stop("InvokeAndDestroy");
    InvokeAndDestroy();
}

void WinScreenUI::InvokeAndDestroy()
{
    if (_isLeaving)
        return;
    OnBackButton();
    DestroyGameObject();
}

// ---- the short message ----

constexpr float GrowTime = 0.25f;

void QirelMessagePopUP::OnCreate() { Owner().SetScale({0, 0, 1}); }

void QirelMessagePopUP::EnableQirelPopUp(std::string_view keyString)
{
    _text->SetText(Localized(keyString));
    Tween::ScaleTo(Owner(), {1, 1, 1}, GrowTime);
    // If an earlier text is still shown, the new text disappears when the earlier one would have. This is intended.
    if (!IsWaitingFor("FoldUp"))
        After(GrowTime + 4, "FoldUp");
}

void QirelMessagePopUP::FoldUp() { Tween::ScaleTo(Owner(), {0, 0, 1}, GrowTime); }
