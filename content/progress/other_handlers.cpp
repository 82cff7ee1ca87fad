#include "backend/analytics/analytic_param.h"
#include "backend/requests/dispatch.h"
#include "backend/requests/requests.h"
#include "backend/services/environment_service.h"
#include "backend/services/service_factory.h"
#include "backend/services/student_service.h"
#include "content/engines/mini_game_handler.h"
#include "content/progress/progress_handlers.h"
#include "shell/popups/qirel_utility.h"
#include "shell/screens/loading_ui.h"
#include "shell/screens/ui_manager.h"
#include "sign_in/flow/login_resolver.h"
#include "sign_in/flow/student_resolver.h"
#include <algorithm>
#include <cmath>
#include <fmt/format.h>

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
    GoOn([] { LoginResolver::studentResolver().CheckDeeplinkContentPlayRequired(); });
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
    GoOn([this] { SceneManager::_instance().Push(GetScene()); });
}

void ListeningTemplateContentProgressHandler::OnOutcome(GameplayProgress, const GamePlayParams*)
{
    GoOn([] { SceneManager::_instance().PushScene(ContentTesterScene()); });
}

std::unique_ptr<ISceneLoader> ListeningTemplateContentProgressHandler::GetScene() const
{
    return std::make_unique<FreeplayCategoriesScene>();
}

// ---- games ----

static int64_t ChildNow() { return School()._currentStudent ? School()._currentStudent->_studentId : 0; }

std::optional<RequestMessage> MiniGamePlayProgressHandler::ReportOfResult() const
{
    return Requests::Gaming::Rewards::PostGameProgress(_child, _sitting._contentId, _sitting._coinsCollected,
                                                       _sitting._timeSpent, _sitting._currentLevel);
}

GamePlayParams MiniGamePlayProgressHandler::WithUnheard(GamePlayParams start)
{
    const std::string path = fmt::format("play/{}/{}/", ChildNow(), start._contentId);
    for (const std::string& report : Backend::Client()._outbox.Bodies(path)) {
        qirelora::games::rewards::GamesProgress earlier;
        if (!FromJson(report, earlier))
            continue;
        start._coinsCollected = std::max(start._coinsCollected, earlier._coinsCollected);
        start._currentLevel = std::max(start._currentLevel, earlier._currentLevel);
    }
    return start;
}

void MiniGamePlayProgressHandler::OnPlayStarted()
{
    _child = ChildNow();
    _sitting = *_request._paramsForGame;
    _keeping = Start(KeepOn());
    MiniGameHandler::ResultKept.Add(this, [this](const GamePlayParams& best) {
        _sitting = best;
        Stop(_resting);
        if (Time::Real() < _roseAt + 1) { // some games count points in every frame
            _resting = Start(KeepAtRest());
            return;
        }
        _roseAt = Time::Real();
        Keep();
    });
}

/// Keeps the result as soon as the points stop rising. The run has ended then, and the child may close the app.
Routine MiniGamePlayProgressHandler::KeepAtRest()
{
    co_await RealSeconds(0.1f);
    Keep();
}

Routine MiniGamePlayProgressHandler::KeepOn()
{
    for (;;) {
        Keep();
        co_await RealSeconds(1);
    }
}

/// Keeps the result when the app is put away, as it may never come back, and when the child is led elsewhere.
void MiniGamePlayProgressHandler::OnPause() { KeepLast(); }
void MiniGamePlayProgressHandler::OnDisable() { KeepLast(); }

void MiniGamePlayProgressHandler::KeepLast()
{
    // The client is missing only when the app is ending.
    const bool isEnding = !ServiceFactory::instance().EnvironmentService()._client;
    if (_keeping && !isEnding)
        Keep();
}

/// Includes the minutes until now, so that they count even if the app is closed during the game.
void MiniGamePlayProgressHandler::Keep()
{
    _sitting._timeSpent = std::lrint(double(SecondsPlayed()) / 60); // rounds halves to the even minute
    KeepResult();
}

void MiniGamePlayProgressHandler::OnOutcome(GameplayProgress, const GamePlayParams* miniGameParameters)
{
    if (!miniGameParameters)
        return GoBack();
    Stop(_keeping);
    Stop(_resting);
    _sitting = *miniGameParameters;
    Keep();
    School()._miniGameProgressEvent.Add(this, [this](bool, ErrorType) {
        if (_post.TakeAnswer())
            GoBack(); // in any case: the outbox keeps what the school hasn't taken
    });
    UIManager::LoadUI<LoadingUI>();
    const auto submit = [this] {
        School().PostGameProgress(_sitting._contentId, _sitting._coinsCollected, _sitting._timeSpent,
                                  _sitting._currentLevel);
    };
    _post.Send(submit, *this, [this] { GoBack(); });
}

/// Shows a message, then takes the child back to where the game was started, such as the games path.
void MiniGamePlayProgressHandler::OnFailure(ErrorType)
{
    UIManager::DestroyUI<LoadingUI>();
    QirelUtility::ShowOneButtonPopup("KEY_SOMETHING_WRONG", "KEY_OK", While(this, [this] { GoBack(); }));
}
