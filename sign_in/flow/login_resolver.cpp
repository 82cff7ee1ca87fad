#include "sign_in/flow/login_resolver.h"
#include "backend/analytics/analytics_service.h"
#include "backend/client/last_answers.h"
#include "backend/services/service_factory.h"
#include "backend/services/student_service.h"
#include "core/vocabulary/status_codes.h"
#include "engine/device/device.h"
#include "engine/device/messages.h"
#include "engine/scene/time.h"
#include "engine/storage/traces.h"
#include "shell/popups/other_popups.h"
#include "shell/popups/qirel_utility.h"
#include "shell/screens/loading_ui.h"
#include "shell/screens/scene_loaders.h"
#include "shell/screens/splash_ui.h"
#include "shell/screens/ui_manager.h"
#include "sign_in/flow/student_resolver.h"
#include <algorithm>
#include <cmath>

COMPONENT(LoginResolver);

void LoginResolver::Init()
{
    if (!instance())
        Make("LoginResolver", nullptr).Add<LoginResolver>();
}

void LoginResolver::OnCreate()
{
    PersistentSingleton::OnCreate();
    Owner().Add<StudentResolver>();
    ServiceFactory::instance().LoginService()._userLoginListener.Add(
        this, [this](bool, const ResponseMessage<LoginInfo>* answer, ErrorType) {
            if (answer)
                OnUserLogin(*answer);
        });
    QirelUtility::_studentForgotten.Add(this, [this] {
        _loginCredentials = {};
        _loginSource.clear();
        LoginPrefs::ClearLoginCredentials();
        LastAnswers::Forget();
        WipeTracesOfSettings(); // otherwise the deleted sign-in data could still be read from the disk
        IStudentService& students = School();
        students._currentStudent.reset(); // a profile there means that somebody is signed in
        students._studentReward.reset();
    });
}

StudentResolver& LoginResolver::studentResolver() { return *instance()->Get<StudentResolver>(); }

/// Back to the sign-in scene, whatever is on the screen.
static void ReturnToLogin()
{
    SceneManager::_instance().PushScene(QRInfoScene());
    UIManager::DestroyUI<SplashUI>();
}

static void ShowLoginError(std::string_view messageKey, std::string_view titleKey = "KEY_SOMETHING_WRONG",
                           Action then = &ReturnToLogin)
{
    UIManager::DestroyUI<LoadingUI>();
    QirelUtility::ShowOneButtonPopup(messageKey, "KEY_OK", std::move(then), titleKey);
}

// ---- asking ----

void LoginResolver::Login(const std::optional<LoginParameters>& parameters, std::string_view source)
{
    if (!parameters)
        return ShowLoginError("KEY_UNSUPPORTED_MESSAGE");
    LoginResolver& self = *instance();
    self._loginCredentials = {parameters, ""};
    self._loginSource = source;
    ServiceFactory::instance().LoginService().UserLogin(EncodeDecodeUtility::GetLoginCredentials(*parameters));
}

void LoginResolver::Login(const std::string& studentCode, std::string_view source)
{
    LoginResolver& self = *instance();
    self._loginCredentials = {{}, studentCode};
    self._loginSource = source;
    self._codeCameAt = Time::Utc();
    ServiceFactory::instance().LoginService().UserLogin(studentCode);
}

// ---- answers ----

void LoginResolver::OnUserLogin(const ResponseMessage<LoginInfo>& answer)
{
    const bool isGood = answer.IsGood() && answer._entity;
    if (isGood)
        OnLoginSuccess(*answer._entity);
    else if (IsErrorNetwork(answer._errorType))
        AskAgain(answer._errorType);
    else
        Refuse(answer._statusCode);
    Statistics().ReportEventStudentLogin(_loginSource, isGood ? AnalyticParam::VAL_STATUS_SUCCESS
                                                              : AnalyticParam::VAL_STATUS_FAILURE);
}

void LoginResolver::OnLoginSuccess(const LoginInfo& info)
{
    if (info._profiles.empty())
        return ShowLoginError("KEY_PLS_CHECK_SCHOOL_ADMINISTRATOR", "");
    LoginPrefs::Set(_loginCredentials);
    HostingPage::Tell("known", _loginSource);
    studentResolver().OnStudentLogin(info._profiles, "");
}

/// Offers to try again, so that nobody has to type the code once more because the network or the school has failed.
void LoginResolver::AskAgain(ErrorType error)
{
    UIManager::DestroyUI<LoadingUI>();
    const auto again = [this, credentials = _loginCredentials, source = _loginSource, cameAt = _codeCameAt] {
        UIManager::LoadUI<LoadingUI>();
        if (credentials._parameters)
            Login(credentials._parameters, source);
        else
            Login(credentials._studentCode, source);
        _codeCameAt = cameAt; // a retry doesn't count as typing the code
    };
    const auto leave = [] {
        QirelUtility::LeaveEverything();
        ReturnToLogin();
    };
    QirelUtility::ShowPageFailure(error, again,
                                  [this, leave, error] { LetOut(leave, [this, error] { AskAgain(error); }); });
}

enum class Then { Return, SignOut };

struct Refusal {
    int32_t _statusCode;
    const char* _messageKey;
    Then _then;
    std::string_view _error; // for the statistics
};

using P = AnalyticParam;

static constexpr Refusal refusals[] = {
    {StatusCodes::INVALID_QRCODE_DATA, "KEY_INVALID_QRCODE_DATA", Then::SignOut, P::INVALID_QRCODE_DATA},
    {StatusCodes::INVALID_QRCODE_UDID, "KEY_INVALID_UDID", Then::SignOut, P::INVALID_STUDENT_CODE},
    {StatusCodes::SERVER_FAILURE, "KEY_PLS_CHECK_SCHOOL_ADMINISTRATOR", Then::SignOut, P::SERVER_FAILURE},
    {StatusCodes::LEADER_EMAIL_INCORRECT, "KEY_LEADER_EMAIL_INCORRECT", Then::Return, P::LEADER_EMAIL_INCORRECT},
    {StatusCodes::LEADER_MOBILE_INCORRECT, "KEY_LEADER_MOBILE_INCORRECT", Then::Return, P::LEADER_MOBILE_INCORRECT},
    {StatusCodes::LEADER_ACCOUNT_DELETED_DEACTIVATED, "KEY_LEADER_ACCOUNT_DELETED_DEACTIVATED", Then::Return,
     P::LEADER_ACCOUNT_DELETED_DEACTIVATED},
    {StatusCodes::STUDENT_ACCOUNT_DELETED_DEACTIVATED, "KEY_STUDENT_ACCOUNT_DELETED_DEACTIVATED", Then::Return,
     P::STUDENT_ACCOUNT_DELETED_DEACTIVATED},
    {StatusCodes::SCHOOL_ACCOUNT_RESTRICTED, "KEY_SCHOOL_RESTRICTED", Then::Return, P::SCHOOL_RESTRICTED},
};

void LoginResolver::Refuse(int32_t statusCode)
{
    const auto* refusal = std::ranges::find(refusals, statusCode, &Refusal::_statusCode);
    if (refusal == std::end(refusals) && _loginSource == P::VAL_SOURCE_AUTOLOGIN)
        return AskAgain(ErrorType::HttpError);
    constexpr int32_t TooManyWrongCodes = 429; // even the right one is refused for a while
    _refusedCode = _loginCredentials._studentCode;
    if (statusCode == TooManyWrongCodes)
        return ShowLoginError("KEY_API_ISSUE");
    if (refusal == std::end(refusals)) // a broken answer, or a code that nobody knows
        return ShowLoginError("KEY_UNSUPPORTED_MESSAGE");
    HostingPage::Tell("unknown");
    if (refusal->_then == Then::SignOut)
        ShowLoginError(refusal->_messageKey, "KEY_OOPS", [this] { LogoutThisSession(); });
    else
        ShowLoginError(refusal->_messageKey);
    Statistics().ReportEventError(refusal->_error);
}

// ---- signing out ----

/// Returns true if the child's code was typed within the last two minutes. The person who typed the code probably still
/// has the tablet, and may sign out without passing the parental gate.
bool LoginResolver::HasJustTyped() const
{
    constexpr double Seconds = 120;
    return _loginSource == AnalyticParam::VAL_SOURCE_STUDENT_CODE &&
           std::abs(Time::Utc() - _codeCameAt) < Seconds; // a clock may be set back
}

void LoginResolver::AskToLogout() { UIManager::LoadUI<LogoutConfirmationPopup>()._asksGrownUp = !HasJustTyped(); }

void LoginResolver::LetOut(Action leave, Action stay)
{
    if (HasJustTyped())
        return leave();
    stay();
    Device::Gate(std::move(leave));
}

void LoginResolver::LogoutThisSession() { QirelUtility::SignOut(); }
