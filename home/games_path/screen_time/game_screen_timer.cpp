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
        _played = {};
    });
    QirelUtility::_studentForgotten.Add(this, [this] { _allowedScreenTime.reset(); });
}

int GameScreenTimer::AVAILABLE_SCREEN_TIME() const
{
    return _allowedScreenTime ? _allowedScreenTime->_availableScreenTime : 0;
}

int GameScreenTimer::SecondsLeft() const
{
    return IsSameDate(_played, DateTime::Now()) ? _secondsLeft : AVAILABLE_SCREEN_TIME() * 60;
}
void GameScreenTimer::KeepSecondsLeft(int seconds)
{
    _played = DateTime::Now();
    _secondsLeft = seconds;
}

bool GameScreenTimer::IsTimeUp()
{
    const GameScreenTimer* timer = instance();
    return timer && timer->HasRecord() && timer->SecondsLeft() <= 0;
}

bool GameScreenTimer::IsWithinRestrictedTime() const
{
    if (!_allowedScreenTime || !_allowedScreenTime->_allowedScreenTimeWindow)
        return false;
    const auto& [start, end] = *_allowedScreenTime->_allowedScreenTimeWindow;
    const int hour = DateTime::Now()._hour;
    return start <= hour && hour < end;
}
