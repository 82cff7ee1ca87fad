#include "sign_in/flow/deeplink_handler.h"
#include "backend/analytics/analytic_param.h"
#include "engine/device/messages.h"
#include "shell/popups/qirel_utility.h"
#include "shell/screens/loading_ui.h"
#include "shell/screens/scene_loaders.h"
#include "shell/screens/splash_ui.h"
#include "shell/screens/ui_manager.h"
#include "sign_in/flow/login_resolver.h"
#include "sign_in/flow/url_dictionary_utils.h"

COMPONENT(DeeplinkHandler);

void DeeplinkHandler::Init()
{
    if (!instance()) {
        Make("DeeplinkHandler", nullptr).Add<DeeplinkHandler>();
        return;
    }
    // The app's first scene has been loaded again. This happens if the child goes back and there is no previous scene.
    UIManager::LoadUI<LoadingUI>();
    instance()->DeeplinkListener({});
}

void DeeplinkHandler::OnCreate()
{
    PersistentSingleton::OnCreate();
    Links::Opened.Add(this, [this](std::string_view address) {
        QirelUtility::LeaveEverything(); // at once, as it may take a while to find out who signs in
        OnDeeplinkClick(std::string(address));
    });
    OnDeeplinkClick(Links::AtStart());
}

void DeeplinkHandler::OnDeeplinkClick(const std::string& address)
{
    if (address.empty())
        return DeeplinkListener({});
    const auto withoutLink = [] {
        UIManager::LoadUI<LoadingUI>();
        instance()->DeeplinkListener({});
    };
    URLDictionaryUtils::ProcessData(
        address, [](const auto& login) { instance()->DeeplinkListener(login); }, withoutLink);
}

void DeeplinkHandler::DeeplinkListener(const std::optional<LoginParameters>& login)
{
    if (login) {
        QirelUtility::ForgetStudent();
        return LoginResolver::Login(login, AnalyticParam::VAL_SOURCE_DEEPLINK);
    }
    const LoginCredentials kept = LoginPrefs::Get();
    if (kept._parameters)
        LoginResolver::Login(kept._parameters, AnalyticParam::VAL_SOURCE_AUTOLOGIN);
    else if (!kept._studentCode.empty())
        LoginResolver::Login(kept._studentCode, AnalyticParam::VAL_SOURCE_AUTOLOGIN);
    else {
        SceneManager::_instance().PushScene(QRInfoScene()); // behind the loading picture
        UIManager::DestroyUI<SplashUI>();
    }
}
