#include "backend/sign_in/login_prefs.h"
#include "backend/analytics/analytics_service.h"
#include "backend/services/login_service.h"
#include "backend/services/service_factory.h"
#include "core/settings/local_prefs.h"
#include "engine/storage/json.h"
#include "engine/storage/settings.h"

using engine::FromJson, engine::ToJson;

static constexpr const char* Parameters = "KEY_LOGIN_CREDENTIALS";
static constexpr const char* StudentCode = "KEY_LOGIN_CREDENTIALS_UDID";
static constexpr const char* Grade = "SelectedGrade";

LoginCredentials LoginPrefs::Get()
{
    const std::string stored = LocalPrefs::GetString(Parameters);
    LoginParameters parameters;
    if (stored.empty())
        return {{}, LocalPrefs::GetString(StudentCode)};
    if (!FromJson(stored, parameters) || parameters.IsEmpty())
        return {};
    return {parameters, ""};
}

void LoginPrefs::Set(const LoginCredentials& credentials)
{
    const bool isCode = !credentials._studentCode.empty();
    LocalPrefs::SetString(Parameters, isCode ? "" : ToJson(credentials._parameters.value_or(LoginParameters())));
    LocalPrefs::SetString(StudentCode, credentials._studentCode);
    LocalPrefs::Save();
}

void LoginPrefs::ClearLoginCredentials()
{
    for (const char* key : {Parameters, StudentCode, Grade})
        LocalPrefs::DeleteKey(key);
    LocalPrefs::Save();
    engine::Settings::Delete(Grade); // the list of grades stores it in the plain settings, too
    ServiceFactory::instance().LoginService().ClearCurrentUser();
    Statistics().ReportEventStudentLogout(AnalyticParam::VAL_STATUS_SUCCESS);
}
