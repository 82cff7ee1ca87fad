#include "home/games_path/screen_time/game_screen_timer.h"
#include "backend/services/service_factory.h"
#include "backend/services/student_service.h"
#include "core/dates/dates.h"
#include "shell/popups/qirel_utility.h"

COMPONENT(GameScreenTimer);

void GameScreenTimer::OnCreate()
{
    PersistentSingleton::OnCreate();
    ServiceFactory::instance().StudentService()._miniGameScreenTimeEvent.Add(
        this, [this](bool success, const AllowedScreenTime* allowed, ErrorType) {
            if (success && allowed)
                _allowedScreenTime = *allowed;
        });
    QirelUtility::_studentForgotten.Add(this, [this] { _allowedScreenTime.reset(); });
}

int GameScreenTimer::AVAILABLE_SCREEN_TIME() const
{
    return _allowedScreenTime ? _allowedScreenTime->_availableScreenTime : 0;
}

bool GameScreenTimer::IsWithinRestrictedTime() const
{
    if (!_allowedScreenTime || !_allowedScreenTime->_allowedScreenTimeWindow)
        return false;
    const auto& [start, end] = *_allowedScreenTime->_allowedScreenTimeWindow;
    const int hour = DateTime::Now()._hour;
    return start <= hour && hour < end;
}
