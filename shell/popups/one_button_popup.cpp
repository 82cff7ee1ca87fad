#include "shell/popups/one_button_popup.h"
#include "backend/client/app_calls.h"
#include "backend/client/servers.h"
#include "engine/device/device.h"
#include "engine/device/messages.h"
#include "engine/text/text.h"
#include "shell/language/localized_text.h"
#include "shell/screens/ui_manager.h"

COMPONENT(OneButtonPopup);
COMPONENT(ForceUpdatePopup);

void OneButtonPopup::Show(std::string_view message, std::string_view button1Text, Action button1Callback,
                          std::string_view title)
{
    CountShow();
    if (_title)
        _title->SetText(title);
    if (_message)
        _message->SetText(message);
    if (_buttonText)
        _buttonText->SetText(button1Text);
    _buttonCallback = std::move(button1Callback);
    OfferWayOut(nullptr);
}

void OneButtonPopup::OfferWayOut(Action leave)
{
    _leave = std::move(leave);
    if (_crossButton)
        _crossButton->SetShown(bool(_leave));
}

void OneButtonPopup::Leave() { RunAndClose(_leave); }

bool OneButtonPopup::HearBack()
{
    const bool canLeave = bool(_leave);
    if (canLeave)
        Leave();
    return canLeave;
}

void OneButtonPopup::ShowLocalizedTheseKeys(std::string_view message, std::string_view buttonText,
                                            Action button1Callback, std::string_view title)
{
    Show(Localized(message), Localized(buttonText), std::move(button1Callback), Localized(title));
    Speak(message);
}

void OneButtonPopup::ShowMessage(std::string_view message)
{
    ShowLocalizedTheseKeys(message, "KEY_OK", [this] { DestroyGameObject(); }, "");
}

void OneButtonPopup::OnButtonPress()
{
    if (_message)
        _message->SetText("");
    if (_buttonCallback)
        _buttonCallback();
}

// ---- the app is too old ----

void ForceUpdatePopup::OnStart() { ShowLocalizedTheseKeys("KEY_UPDATE_REQUIRED", "KEY_UPDATE", nullptr, ""); }

void ForceUpdatePopup::OnButtonPress()
{
    if (Device::IsWebPage())
        HostingPage::Tell("update");
    else
        Device::OpenAddress(Servers::Address("store"));
}

static const bool isOffered = [] {
    AppCalls::ShowForceUpdate = [] { UIManager::LoadUI<ForceUpdatePopup>(); };
    return true;
}();
