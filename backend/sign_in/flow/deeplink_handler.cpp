#include "backend/sign_in/flow/deeplink_handler.h"
#include "backend/analytics/analytic_param.h"
#include "backend/sign_in/flow/login_resolver.h"
#include "backend/sign_in/flow/multiple_profiles_ui.h"
#include "backend/sign_in/flow/url_dictionary_utils.h"
#include "engine/device/messages.h"
#include "shell/header/app_header_new.h"
#include "shell/popups/no_internet_popup.h"
#include "shell/popups/one_button_popup.h"
#include "shell/popups/other_popups.h"
#include "shell/popups/parental_lock_ui.h"
#include "shell/popups/qirel_utility.h"
#include "shell/screens/loading_ui.h"
#include "shell/screens/scene_loaders.h"
#include "shell/screens/splash_ui.h"
#include "shell/screens/ui_manager.h"

COMPONENT(DeeplinkHandler);

void DeeplinkHandler::Init()
{
    if (!instance()) {
        Make("DeeplinkHandler", nullptr).Add<DeeplinkHandler>();
        return;
    }
    // The app's first scene once more: the child has left the last one behind it.
    UIManager::LoadUI<LoadingUI>();
    instance()->DeeplinkListener({});
}

/// Their buttons belong to the one who was here before: "Ok" may sign out, a face in the list may be another child.
static void CloseMessages()
{
    UIManager::DestroyUI<OneButtonPopup>();
    UIManager::DestroyUI<NoInternetPopup>();
    UIManager::DestroyUI<ParentalLockUI>();
    UIManager::DestroyUI<MultipleProfilesUI>();
    UIManager::DestroyUI<LogoutConfirmationPopup>();
}

void DeeplinkHandler::OnCreate()
{
    PersistentSingleton::OnCreate();
    Links::Opened.Add(this, [this](std::string_view address) {
        CloseMessages();
        UIManager::LoadUI<LoadingUI>();
        OnDeeplinkClick(std::string(address));
    });
    OnDeeplinkClick(Links::AtStart());
}

void DeeplinkHandler::OnDeeplinkClick(const std::string& address)
{
    if (address.empty())
        return DeeplinkListener({});
    URLDictionaryUtils::ProcessData(address, [](const auto& login) { instance()->DeeplinkListener(login); });
}

void DeeplinkHandler::DeeplinkListener(const std::optional<LoginParameters>& login)
{
    if (login) {
        QirelUtility::ForgetStudent();
        UIManager::DestroyUI<AppHeaderNew>();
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
