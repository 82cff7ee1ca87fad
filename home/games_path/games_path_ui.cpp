#include "home/games_path/games_path_ui.h"
#include "backend/analytics/analytics_service.h"
#include "backend/services/metadata_service.h"
#include "backend/services/student_service.h"
#include "content/progress/content_play_progress_handler.h"
#include "core/vocabulary/childs_patience.h"
#include "engine/scene/screen.h"
#include "engine/storage/settings.h"
#include "engine/ui/lists/scroll_view.h"
#include "home/games_path/a_game_controller.h"
#include "home/games_path/screen_time/game_screen_timer.h"
#include "home/games_path/winding_path.h"
#include "shell/header/app_header_new.h"
#include "shell/popups/network_watch.h"
#include "shell/popups/qirel_utility.h"
#include "shell/screens/loading_ui.h"
#include "shell/screens/scene_loaders.h"
#include "shell/screens/ui_manager.h"

COMPONENT(GamesPathTermController);
COMPONENT(GamesPathUI);

using namespace qirelora::games::rewards;

void GamesPathUI::OnStart()
{
    IStudentService& school = School();
    school._miniGameScreenTimeEvent.Add(this, [this](bool success, const AllowedScreenTime* allowed, ErrorType error) {
        OnScreenTimeReceived(success, allowed, error);
    });
    school._allGamesReceiveEvent.Add(this, [this](bool success, const AllGames* path, ErrorType error) {
        OnReceivedAllGamesData(path);
        if (!success) // there are no games to show, not even from an earlier answer
            ShowFailure(error);
        else if (!IsErrorNone(error))
            NetworkWatch::Stay(*this, error, [this] { FetchPageData(); });
    });
    school._topStarsReceiveEvent.Add(this, [this](bool, const StarScores*, ErrorType) {
        After(0, [this] { OnStarsReceived(); }); // when the header has counted them
    });
    UIManager::LoadUI<AppHeaderNew>();
    Open();
}

void GamesPathUI::Open()
{
    Statistics().ReportEventVisitedGamingSection();
    FetchPageData();
}

/// Asks the school again, as it may be another day by now. Until the school has answered, no game is refused or begun.
void GamesPathUI::OnFocus(bool focus)
{
    if (!focus)
        return;
    _isScreenTimeKnown = false;
    FetchPageData();
}

void GamesPathUI::FetchPageData()
{
    School().GetAllowedScreentime();
    School().GetAllGames();
}

void GamesPathUI::ShowFailure(ErrorType error)
{
    QirelUtility::ShowPageFailure(IsErrorNetwork(error) ? error : ErrorType::HttpError, While(this, [this] { Open(); }),
                                  While(this, [] { SceneManager::_instance().PushScene(StudentScene()); }));
}

// ---- the path ----

void GamesPathUI::OnReceivedAllGamesData(const AllGames* path)
{
    _nextToOpen.clear();
    if (path && !path->_allTermGames.empty())
        FillPath(*path);
    // Only the first answer removes the loading picture. Later, the picture may belong to a game that is opening.
    if (std::exchange(_isLoading, false))
        Start(RemoveLoadingSoon());
}

/// The games follow each other from place to place, however many of them the school has put into a term.
void GamesPathUI::FillPath(const AllGames& path)
{
    std::vector<Ref<AGameController>> places;
    for (const Ref<GamesPathTermController>& land : _termGamesController)
        places.insert(places.end(), land->_aGameControllers.begin(), land->_aGameControllers.end());

    size_t filled = 0;
    bool isWayOpen = true;
    for (const ATermGames& term : path._allTermGames) {
        const size_t count = std::min(term._games.size(), places.size() - filled);
        PopulateATermGames(term, std::span(places).subspan(filled, count), isWayOpen);
        filled += count;
        isWayOpen = term._games.empty() ? isWayOpen : term._games.back()._status != AGameStatus::LOCKED;
    }
    for (size_t i = 0; i < places.size(); ++i)
        places[i]->SetShown(i < filled);
    for (WindingPath* way : _scrollRect->Owner().GetAllBelow<WindingPath>())
        way->DrawAnew();
    LetScrollTo(filled);
    places.resize(filled);
    LoadIcons(std::move(places));
}

static float FromMiddle(const Ref<AGameController>& place)
{
    return std::abs(place->Owner().WorldPosition()._y - Screen::Height() / 2);
}

/// Fetches the icons near the middle of the screen first. ImageDownloadHandler serves the newest request first, so
/// these icons are requested last.
void GamesPathUI::LoadIcons(std::vector<Ref<AGameController>> places)
{
    std::ranges::stable_sort(places, std::greater(), &FromMiddle);
    for (const Ref<AGameController>& place : places)
        place->LoadIcons();
}

bool GamesPathUI::IsCompleteInSight() const
{
    return std::ranges::all_of(_termGamesController, [](const Ref<GamesPathTermController>& land) {
        return std::ranges::all_of(land->_aGameControllers, [](const Ref<AGameController>& place) {
            return place->HasIcons() || FromMiddle(place) > Screen::Height() / 2;
        });
    });
}

void GamesPathUI::LetScrollTo(size_t filled)
{
    // How far the child may scroll if the last game is in the first, second or third part of the path.
    constexpr float Heights[] = {0.146f, 0.593f, 1};
    size_t land = 0;
    for (size_t reached = 0; land < _termGamesController.size(); ++land)
        if ((reached += _termGamesController[land]->_aGameControllers.size()) >= filled)
            break;
    maximumScrollAllowed = Heights[std::min(land, std::size(Heights) - 1)];
}

void GamesPathUI::PopulateATermGames(const ATermGames& term, std::span<const Ref<AGameController>> places,
                                     bool isLastGameOnPathUnlockedOrFinished)
{
    const int next = GetIndexToShowDetails(term, isLastGameOnPathUnlockedOrFinished);
    for (size_t i = 0; i < places.size(); ++i) {
        places[i]->PopulateGame(term._games[i],
                                While(this, [this](AGameController& place) { OnClickGameIcon(place); }));
        if (term._games[i]._gameId == *_latestGame)
            _scrollRect->CentreOn(places[i]->Owner());
        if (int(i) != next)
            continue;
        places[i]->SetUnlockUI(term._games[i]);
        _nextToOpen.push_back(places[i]);
    }
}

/// The first locked game whose predecessor is open; -1: none.
int GamesPathUI::GetIndexToShowDetails(const ATermGames& term, bool isLastGameOnPathUnlockedOrFinished)
{
    bool isWayOpen = isLastGameOnPathUnlockedOrFinished;
    for (size_t i = 0; i < term._games.size(); ++i) {
        const bool isLocked = term._games[i]._status == AGameStatus::LOCKED;
        if (isLocked && isWayOpen)
            return int(i);
        isWayOpen = !isLocked;
    }
    return -1;
}

void GamesPathUI::ScrollToOpenGame()
{
    for (const Ref<GamesPathTermController>& land : _termGamesController)
        for (const Ref<AGameController>& place : land->_aGameControllers)
            if (place->Owner().IsShown() && place->_aGame._status != AGameStatus::LOCKED)
                _scrollRect->CentreOn(place->Owner());
}

void GamesPathUI::OnStarsReceived()
{
    for (const Ref<AGameController>& place : _nextToOpen)
        place->SetUnlockUI(place->_aGame);
}

/// Keeps the loading picture until the path is complete, unless the line is very slow. Pictures take longer in the
/// first run.
Routine GamesPathUI::RemoveLoadingSoon()
{
    constexpr std::string_view Key = "isFirstRun";
    const bool isFirstTime = Settings::GetText(Key).empty();
    if (isFirstTime)
        Settings::Set(Key, "LoggedInPreviously");
    const double until = Time::UnscaledNow() + ChildsPatience;
    co_await Seconds(isFirstTime ? 3 : 1);
    co_await Until([this, until] { return IsCompleteInSight() || Time::UnscaledNow() > until; });
    UIManager::DestroyUI<LoadingUI>();
}

void GamesPathUI::OnFrame()
{
    if (_scrollRect->Upright() > maximumScrollAllowed)
        _scrollRect->SetUpright(maximumScrollAllowed);
}

// ---- playing ----

void GamesPathUI::OnScreenTimeReceived(bool success, const AllowedScreenTime* allowed, ErrorType error)
{
    _isScreenTimeKnown = success && allowed;
    if (_isScreenTimeKnown) {
        GameScreenTimer::_fetchGameScreenData.Raise(*allowed);
        if (_clockHand)
            _clockHand->SetAngle(float(allowed->_availableScreenTime) * -180 / 30);
        const GameScreenTimer* timer = GameScreenTimer::instance();
        _gamesRest->SetShown(timer && timer->IsWithinRestrictedTime());
        _timeIsUp->SetShown(timer && !timer->IsScreenTimeAvailable());
    }
    const Ref<AGameController> tapped = std::exchange(_tapped, nullptr);
    if (!tapped)
        return;
    const GameScreenTimer* timer = GameScreenTimer::instance();
    if (timer && timer->HasRecord()) // from the school's answer, or from an earlier one
        return Play(*tapped);
    UIManager::DestroyUI<LoadingUI>();
    if (IsErrorNetwork(error))
        QirelUtility::ShowNoWifiPopup();
    else
        QirelUtility::ShowOneButtonPopup("KEY_API_ISSUE");
}

void GamesPathUI::OnClickGameIcon(AGameController& game)
{
    if (UIManager::IsShowingUI<LoadingUI>()) // another game was tapped before, on a slow line, and is opening
        return;
    UIManager::LoadUI<LoadingUI>();
    if (_isScreenTimeKnown)
        return Play(game);
    _tapped = &game;
    School().GetAllowedScreentime();
}

void GamesPathUI::Play(const AGameController& place)
{
    const AGame& game = place._aGame;
    const GameScreenTimer& timer = *GameScreenTimer::instance();
    if (timer.IsWithinRestrictedTime()) {
        UIManager::DestroyUI<LoadingUI>();
        return QirelUtility::ShowOneButtonPopup("KEY_RESTRICTED_TIME", "KEY_OK", nullptr, "KEY_RESTRICTED_TIME_TITLE");
    }
    const ContentMetadata* content = Metadata().GetContentMetadata(game._gameId);
    if (!timer.IsScreenTimeAvailable() || !content) {
        UIManager::DestroyUI<LoadingUI>();
        return QirelUtility::ShowOneButtonPopup(content ? "KEY_SCREEN_TIME_OVER" : "KEY_DATA_ISSUE");
    }
    *_latestGame = game._gameId;
    GamePlayParams start;
    start._contentId = game._gameId;
    start._coinsCollected = game._coins;
    start._currentLevel = game._currentLevel;
    ContentPlayProgressHandler::GetHandler(*content, ContentPlayInfo{"Games Path", "Game", game._gameId}, start).Play();
}
