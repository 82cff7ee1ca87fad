#include "backend/analytics/analytic_param.h"
#include "backend/services/student_service.h"
#include "backend/sign_in/flow/login_resolver.h"
#include "backend/sign_in/flow/student_resolver.h"
#include "content/progress/progress_handlers.h"
#include "core/dates/dates.h"
#include "engine/storage/json.h"
#include "engine/storage/settings.h"
#include "shell/popups/qirel_utility.h"
#include "shell/screens/loading_ui.h"
#include "shell/screens/ui_manager.h"
#include <algorithm>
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

namespace {
/// What the school hasn't heard yet. Minutes count for the day on which they reach it, so they are dropped at midnight;
/// coins and levels stay.
struct UnsentGames {
    int32_t _day = 0;
    std::vector<GamePlayParams> _games;
    DESCRIBE_RECORD(UnsentGames, _day, _games)
};
}

static std::string KeyOfUnsent()
{
    const auto& student = School()._currentStudent;
    return "UnsentGames" + std::to_string(student ? student->_studentId : 0);
}
static int32_t Today()
{
    const DateTime now = DateTime::Now();
    return (now._year * 100 + now._month) * 100 + now._day;
}
static std::vector<GamePlayParams> FindUnsent()
{
    UnsentGames unsent;
    if (!FromJson(Settings::GetText(KeyOfUnsent()), unsent))
        return {};
    if (unsent._day != Today())
        for (GamePlayParams& game : unsent._games)
            game._timeSpent = 0;
    return unsent._games;
}
static void KeepUnsent(const std::vector<GamePlayParams>& games)
{
    if (games.empty())
        Settings::Delete(KeyOfUnsent());
    else
        Settings::Set(KeyOfUnsent(), ToJson(UnsentGames{Today(), games}, {._compact = true}));
}

/// The game began with what the school knew: what was won before, and is still unsent, comes on top.
static void AddEarlier(const std::vector<GamePlayParams>& unsent, const GamePlayParams& start, GamePlayParams& game)
{
    const int32_t won = game._coinsCollected - start._coinsCollected;
    for (const GamePlayParams& earlier : unsent)
        if (earlier._contentId == game._contentId) {
            game._coinsCollected = std::max(game._coinsCollected, earlier._coinsCollected + won);
            game._currentLevel = std::max(game._currentLevel, earlier._currentLevel);
        }
}

void MiniGamePlayProgressHandler::OnOutcome(GameplayProgress, const GamePlayParams* miniGameParameters)
{
    if (!miniGameParameters)
        return GoBack();
    GamePlayParams game = *miniGameParameters;
    game._timeSpent = std::lrint(double(_timeSpent) / 60); // halves to the even minute

    const GamePlayParams& start = *_request._paramsForGame;
    const bool isWon = game._coinsCollected > start._coinsCollected || game._currentLevel != start._currentLevel;
    IStudentService& school = School();
    school._miniGameProgressEvent.Add(this, [this, isWon](bool, ErrorType errorType) {
        if (_post.IsAnswered())
            OnPosted(errorType, isWon);
    });
    UIManager::LoadUI<LoadingUI>();
    _reports = FindUnsent();
    AddEarlier(_reports, start, game);
    _reports.push_back(game);
    SendFirst();
}

void MiniGamePlayProgressHandler::SendFirst()
{
    // Should the app be closed before the answer, the school may have heard it: coins can come twice, minutes can't.
    std::vector<GamePlayParams> underWay = _reports;
    underWay.front()._timeSpent = 0;
    KeepUnsent(underWay);
    _post.Send([game = _reports.front()] {
        School().PostGameProgress(game._contentId, game._coinsCollected, game._timeSpent, game._currentLevel);
    });
}

void MiniGamePlayProgressHandler::OnPosted(ErrorType errorType, bool isWon)
{
    const bool isHeard = !IsErrorNetwork(errorType);
    if (isHeard)
        _reports.erase(_reports.begin());
    KeepUnsent(_reports);
    if (_reports.empty() || (!isHeard && !isWon))
        return GoBack();
    if (isHeard)
        return SendFirst();
    UIManager::instance()->SetInteractivity(true); // the game has switched it off
    QirelUtility::ShowNoWifiPopup(While(this, [this] {
        _reports = FindUnsent(); // it may be another day
        SendFirst();
    }));
}

/// The child stays on the games path, or gets back there.
void MiniGamePlayProgressHandler::OnFailure(ErrorType)
{
    UIManager::DestroyUI<LoadingUI>();
    QirelUtility::ShowOneButtonPopup("KEY_SOMETHING_WRONG", "KEY_OK", While(this, [this] { GoBack(); }));
}
