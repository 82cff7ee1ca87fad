#pragma once
#include "backend/records/rewards.h"

/// Records about the games path, and about the time that a child may play. The games path is the screen where children
/// choose mini-games. They unlock the games by earning stars.
namespace qirelora::games::rewards {

enum class AGameStatus : int32_t { LOCKED, UNLOCKED, FINISHED };
DESCRIBE_ENUM(AGameStatus, LOCKED, UNLOCKED, FINISHED)

enum class ATermState : int32_t { PAST, PRESENT, FUTURE, NONE };
DESCRIBE_ENUM(ATermState, PAST, PRESENT, FUTURE, NONE)

struct APlayer {
    std::string _name;
    int32_t _score = 0;
    std::string _profileIcon;
    DESCRIBE_RECORD(APlayer, _name, _score, _profileIcon)
};

struct AGame {
    std::string _gameId;
    int32_t _coins = 0;
    AGameStatus _status{};
    int32_t _currentLevel = 0;
    std::optional<APlayer> _bestPlayer;
    std::string _gameActiveStateIcon;
    std::string _gameInactiveStateIcon;
    int32_t _starsRequiredToUnlock = 0;
    int32_t _difficultyLevel = 0;
    DESCRIBE_RECORD(AGame, _gameId, _coins, _status, _currentLevel, _bestPlayer, _gameActiveStateIcon,
                    _gameInactiveStateIcon, _starsRequiredToUnlock, _difficultyLevel)
};

struct ATermGames {
    std::string _term;
    std::optional<bool> _isActive;
    std::optional<ATermState> _state;
    std::vector<AGame> _games;
    DESCRIBE_RECORD(ATermGames, _term, _isActive, _state, _games)
};

struct AllGames {
    int32_t _themeId = 0;
    std::vector<ATermGames> _allTermGames;
    DESCRIBE_RECORD(AllGames, _themeId, _allTermGames)
};

/// Despite the name, these are the hours of the day at which the child may NOT play games: from `_startTime` until just
/// before `_endTime`.
struct AllowedScreenTimeWindow {
    int32_t _startTime = 0;
    int32_t _endTime = 0;
    DESCRIBE_RECORD(AllowedScreenTimeWindow, _startTime, _endTime)
};

struct AllowedScreenTime {
    int32_t _availableScreenTime = 0; // minutes
    std::optional<AllowedScreenTimeWindow> _allowedScreenTimeWindow;
    DESCRIBE_RECORD(AllowedScreenTime, _availableScreenTime, _allowedScreenTimeWindow)
};

using BackendResponse::AMonthLeaderboard;

struct StarScores {
    int32_t _previousMonthsStars = 0;
    int32_t _currentMonthStars = 0;
    std::vector<AMonthLeaderboard> _currentMonthLeaderboard;
    DESCRIBE_RECORD(StarScores, _previousMonthsStars, _currentMonthStars, _currentMonthLeaderboard)
};

struct GamesProgress {
    int32_t _coinsCollected = 0;
    int32_t _timeSpent = 0;
    int32_t _currentLevel = 0;
    DESCRIBE_RECORD(GamesProgress, _coinsCollected, _timeSpent, _currentLevel)
};

}
