#include "shell/device/screen_timeout_handler.h"
#include "engine/device/device.h"
#include "engine/ui/input.h"

COMPONENT(ScreenTimeoutHandler);

void ScreenTimeoutHandler::OnStart()
{
    Device::SetAwake(true);
    _appIdleSince = _lastTimeWhenCheckedIfAppIsIdle = Time::Real();
}

void ScreenTimeoutHandler::OnFrame()
{
    const double now = Time::Real();
    if (Input::AnythingWentDown())
        _appIdleSince = now;
    constexpr float between = 10;
    if (now - _lastTimeWhenCheckedIfAppIsIdle < between)
        return;
    _lastTimeWhenCheckedIfAppIsIdle = now;
    if (Device::IsAwake() == IsAppIdle())
        Device::SetAwake(!IsAppIdle());
}

bool ScreenTimeoutHandler::IsAppIdle() const { return Time::Real() - _appIdleSince > _screenSleepNewTimeOut; }

void ScreenTimeoutHandler::OnPause() { Device::SetAwake(false); }
void ScreenTimeoutHandler::OnResume()
{
    Device::SetAwake(true);
    _appIdleSince = Time::Real();
}
