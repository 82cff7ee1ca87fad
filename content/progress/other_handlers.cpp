#include "backend/analytics/analytic_param.h"
#include "backend/services/service_factory.h"
#include "backend/services/student_service.h"
#include "backend/sign_in/flow/login_resolver.h"
#include "backend/sign_in/flow/student_resolver.h"
#include "content/progress/progress_handlers.h"
#include "shell/popups/qirel_utility.h"
#include "shell/screens/loading_ui.h"
#include "shell/screens/ui_manager.h"
#include <cmath>

COMPONENT(BaselinePlayProgressHandler);
COMPONENT(SAPlayProgressHandler);
COMPONENT(AssessmentBankPlayProgressHandler);
COMPONENT(ArchiveProgressIgnoreHandler);
COMPONENT(TesterProgressIgnoreHandler);
COMPONENT(ListeningTemplateContentProgressHandler);
COMPONENT(MiniGamePlayProgressHandler);

// ---- assessments ----

static const bool isOfferedToSignIn = [] {
    StudentResolver::PlayBaseline = [](const ContentMetadata& assessment, const ContentPlayInfo& info) {
        ContentPlayProgressHandler::GetBaselineHandler(assessment, info).Play();
    };
    return true;
}();

std::optional<ContentPlayProgressHandler::AssessmentReport> BaselinePlayProgressHandler::ReportOfAssessment() const
{
    return AssessmentReport{AssessmentType::BASE_LINE, AnalyticParam::VAL_CONTENT_TYPE_BASELINE};
}

void BaselinePlayProgressHandler::OnOutcome(GameplayProgress, const GamePlayParams*)
{
    Destroy();
    LoginResolver::studentResolver().CheckDeeplinkContentPlayRequired();
}

std::optional<ContentPlayProgressHandler::AssessmentReport> SAPlayProgressHandler::ReportOfAssessment() const
{
    return AssessmentReport{AssessmentType::SUMMATIVE_ASSESSMENT, AnalyticParam::VAL_CONTENT_TYPE_SA};
}

std::optional<ContentPlayProgressHandler::AssessmentReport>
AssessmentBankPlayProgressHandler::ReportOfAssessment() const
{
    return AssessmentReport{AssessmentType::ASSESSMENT_BANK, AnalyticParam::VAL_CONTENT_TYPE_ASSESSMENT_BANK};
}

// ---- free play, archive, tester ----

std::unique_ptr<ISceneLoader> ArchiveProgressIgnoreHandler::GetScene() const
{
    return std::make_unique<FreeplayCategoriesScene>();
}

void ArchiveProgressIgnoreHandler::OnFailure(ErrorType)
{
    const Action goOn = While(this, [this] {
        SceneManager::_instance().Push(GetScene());
        Destroy();
    });
    QirelUtility::CheckInternetConnection([goOn](bool isConnected) {
        if (isConnected)
            QirelUtility::ShowOneButtonPopup("KEY_DATA_ISSUE", "KEY_OK", goOn);
        else
            QirelUtility::ShowNoWifiPopup(goOn, goOn);
    });
}

std::optional<ContentPlayProgressHandler::AssessmentReport> TesterProgressIgnoreHandler::ReportOfAssessment() const
{
    return AssessmentReport{AssessmentType::FORMATIVE, AnalyticParam::VAL_CONTENT_TYPE_FA, true};
}

std::unique_ptr<ISceneLoader> TesterProgressIgnoreHandler::GetScene() const
{
    return std::make_unique<ContentTesterScene>();
}

void TesterProgressIgnoreHandler::OnOutcome(GameplayProgress, const GamePlayParams*)
{
    GoBack();
    SceneManager::_instance().Push(GetScene());
}

void ListeningTemplateContentProgressHandler::OnOutcome(GameplayProgress, const GamePlayParams*)
{
    GoBack();
    SceneManager::_instance().PushScene(ContentTesterScene());
}

std::unique_ptr<ISceneLoader> ListeningTemplateContentProgressHandler::GetScene() const
{
    return std::make_unique<FreeplayCategoriesScene>();
}

// ---- games ----

void MiniGamePlayProgressHandler::OnOutcome(GameplayProgress, const GamePlayParams* miniGameParameters)
{
    if (!miniGameParameters)
        return GoBack();
    GamePlayParams game = *miniGameParameters;
    game._timeSpent = std::lrint(double(_timeSpent) / 60); // halves to the even minute

    const GamePlayParams& start = *_request._paramsForGame;
    const bool isWon = game._coinsCollected > start._coinsCollected || game._currentLevel != start._currentLevel;
    IStudentService& school = ServiceFactory::instance().StudentService();
    school._miniGameProgressEvent.Add(this, [this, isWon](bool, ErrorType errorType) {
        if (_post.IsAnswered())
            OnPosted(errorType, isWon);
    });
    UIManager::LoadUI<LoadingUI>();
    _post.Send([&school, game] {
        school.PostGameProgress(game._contentId, game._coinsCollected, game._timeSpent, game._currentLevel);
    });
}

void MiniGamePlayProgressHandler::OnPosted(ErrorType errorType, bool isWon)
{
    if (!isWon || !IsErrorNetwork(errorType))
        return GoBack();
    UIManager::instance()->SetInteractivity(true); // the game has switched it off
    QirelUtility::ShowNoWifiPopup(While(this, [this] { _post.SendAgain(); }));
}

/// The child stays on the games path, or gets back there.
void MiniGamePlayProgressHandler::OnFailure(ErrorType)
{
    UIManager::DestroyUI<LoadingUI>();
    QirelUtility::ShowOneButtonPopup("KEY_SOMETHING_WRONG", "KEY_OK", While(this, [this] { GoBack(); }));
}
