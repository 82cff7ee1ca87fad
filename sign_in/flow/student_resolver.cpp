#include "sign_in/flow/student_resolver.h"
#include "backend/analytics/analytic_param.h"
#include "backend/services/metadata_service.h"
#include "backend/services/student_service.h"
#include "core/vocabulary/content_play_info.h"
#include "shell/device/device_info_handler.h"
#include "shell/popups/qirel_utility.h"
#include "shell/screens/loading_ui.h"
#include "shell/screens/scene_loaders.h"
#include "shell/screens/splash_ui.h"
#include "shell/screens/ui_manager.h"
#include "sign_in/flow/login_resolver.h"
#include "sign_in/flow/multiple_profiles_ui.h"
#include <utility>

COMPONENT(StudentResolver);

void StudentResolver::OnCreate()
{
    const auto answered = [this](BaselineStatus status, const Baseline* baseline, ErrorType error) {
        if (std::exchange(_isAsking, false))
            OnBaselineAssessmentReceived(status, baseline, error);
    };
    School()._baselineReceiveEvent.Add(this, answered);
    QirelUtility::_studentForgotten.Add(this, [this] {
        _isAsking = false;
        _family.clear();
    });
}

void StudentResolver::OnStudentLogin(const std::vector<Profile>& profiles, const std::string& location)
{
    if (profiles.size() > 1) {
        _family = profiles;
        UIManager::DestroyUI<LoadingUI>();
        UIManager::LoadUI<MultipleProfilesUI>(true).PopulateList(profiles, location);
    } else if (!profiles.empty()) {
        School().SetCurrentProfile(profiles[0], location);
        AskForBaseline();
        UIManager::DestroyUI<SplashUI>();
        DeviceInfoHandler::_instance().SendDeviceInfo();
    }
}

void StudentResolver::CheckDeeplinkContentPlayRequired() { SceneManager::_instance().PushScene(StudentScene()); }

// ---- the first assessment ----

void StudentResolver::AskForBaseline()
{
    UIManager::LoadUI<LoadingUI>();
    _isAsking = true;
    School().GetBaselineAssessment();
}

void StudentResolver::OnBaselineAssessmentReceived(BaselineStatus status, const Baseline* baseline, ErrorType error)
{
    switch (status) {
    case BaselineStatus::Success: return Play(baseline);
    case BaselineStatus::SuccessWithNoAssessment: return CheckDeeplinkContentPlayRequired();
    case BaselineStatus::Failed: return ShowFailure(error);
    }
}

/// Opens the home if the assessment can't be played: it must not keep the child from learning.
void StudentResolver::Play(const Baseline* baseline)
{
    const ContentMetadata* content = nullptr;
    if (baseline && baseline->_baselineAssessment)
        content = Metadata().GetContentMetadata(std::string_view(baseline->_baselineAssessment->_contentId));
    if (!content || !PlayBaseline)
        return CheckDeeplinkContentPlayRequired();
    PlayBaseline(*content, {"", std::string(AnalyticParam::VAL_CONTENT_TYPE_BASELINE), content->_id});
}

/// Only the school knows whether there is a first assessment, so the child can't go on without its answer.
void StudentResolver::ShowFailure(ErrorType error)
{
    UIManager::DestroyUI<LoadingUI>();
    QirelUtility::ShowPageFailure(
        error, [this] { AskForBaseline(); }, [this, error] { ChooseAnother(error); }, {"KEY_HTTP_ERROR_BASELINE", ""});
}

void StudentResolver::AskWhoIsThere()
{
    if (!AskFamily())
        LoginResolver::instance()->AskToLogout();
}

bool StudentResolver::AskFamily()
{
    if (_family.empty())
        return false;
    QirelUtility::LeaveEverything();
    School()._currentStudent.reset();
    OnStudentLogin(_family, School()._loginLocation);
    return true;
}

/// If several children share the code, they can choose again who is learning. Otherwise, signs out, but keeps the
/// sign-in data. Unless somebody else signs in, the next start of the app tries this child again.
void StudentResolver::ChooseAnother(ErrorType error)
{
    if (AskFamily())
        return;
    const auto leave = [] {
        const LoginCredentials kept = LoginPrefs::Get();
        LoginResolver::instance()->LogoutThisSession();
        LoginPrefs::Set(kept);
    };
    LoginResolver::instance()->LetOut(leave, [this, error] { ShowFailure(error); });
}
