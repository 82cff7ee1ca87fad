#include "home/games_path/screen_time/game_screen_timer.h"
#include "shell/popups/qirel_utility.h"

COMPONENT(GameScreenTimer);

void GameScreenTimer::OnCreate()
{
    PersistentSingleton::OnCreate();
    if (instance() != this)
        return;
    _fetchGameScreenData.Add(this, [this](const AllowedScreenTime& allowed) {
        _allowedScreenTime = allowed;
        _told = DateTime::Now();
        _secondsLeft = allowed._availableScreenTime * 60;
    });
    QirelUtility::_studentForgotten.Add(this, [this] { _allowedScreenTime.reset(); });
}

int GameScreenTimer::AVAILABLE_SCREEN_TIME() const
{
    return _allowedScreenTime ? _allowedScreenTime->_availableScreenTime : 0;
}

std::optional<int> GameScreenTimer::SecondsLeft() const
{
    return HasRecord() && IsSameDate(_told, DateTime::Now()) ? std::optional(_secondsLeft) : std::nullopt;
}

bool GameScreenTimer::IsTimeUp()
{
    const GameScreenTimer* timer = instance();
    return timer && timer->SecondsLeft().value_or(1) <= 0;
}

bool GameScreenTimer::IsWithinRestrictedTime() const
{
    if (!_allowedScreenTime || !_allowedScreenTime->_allowedScreenTimeWindow)
        return false;
    const auto& [start, end] = *_allowedScreenTime->_allowedScreenTimeWindow;
    const int hour = DateTime::Now()._hour;
    return start <= hour && hour < end;
}
