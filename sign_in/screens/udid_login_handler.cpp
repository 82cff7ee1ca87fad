#include "sign_in/screens/udid_login_handler.h"
#include "backend/analytics/analytic_param.h"
#include "engine/ui/button.h"
#include "engine/ui/input.h"
#include "engine/ui/typing/input_field.h"
#include "shell/popups/qirel_utility.h"
#include "shell/screens/loading_ui.h"
#include "shell/screens/ui_manager.h"
#include "sign_in/flow/login_resolver.h"

COMPONENT(UDIDLoginHandler);

void UDIDLoginHandler::OnCreate()
{
    DisableLoginBtn();
    if (auto resolver = LoginResolver::instance())
        _udidInputField->Set(resolver->TakeRefusedCode());
}

void UDIDLoginHandler::DisableLoginBtn() { _loginBtn->SetUsable(false); }

/// Characters, not bytes: another keyboard's digits must count as one, too.
static size_t LengthOf(std::string_view text)
{
    return std::ranges::count_if(text, [](char c) { return (c & 0xC0) != 0x80; });
}

void UDIDLoginHandler::OnValueChanged() { _loginBtn->SetUsable(LengthOf(_udidInputField->Value()) == UDID_LENGTH); }

void UDIDLoginHandler::OnClickEnter()
{
    if (Input::WentDown(Key::Enter) && _loginBtn->IsUsable())
        OnClickLogin();
}

void UDIDLoginHandler::OnClickLogin()
{
    UIManager::LoadUI<LoadingUI>();
    QirelUtility::CheckInternetConnection(While(this, [this](bool isConnected) {
        if (isConnected)
            return Login();
        UIManager::DestroyUI<LoadingUI>();
        QirelUtility::ShowNoWifiPopup(While(this, [this] { OnClickLogin(); }), While(this, [] {}));
    }));
}

void UDIDLoginHandler::Login()
{
    const std::string& code = _udidInputField->Value();
    if (code.empty()) {
        UIManager::DestroyUI<LoadingUI>();
        return QirelUtility::ShowOneButtonPopup("KEY_INVALID_UDID");
    }
    LoginResolver::Login(code, AnalyticParam::VAL_SOURCE_STUDENT_CODE);
    After(1, "DisableLoginBtn"); // until the code changes
}
