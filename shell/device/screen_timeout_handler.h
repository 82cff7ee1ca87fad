#pragma once
#include "core/single/persistent_singleton.h"

/// Keeps the screen on while the child uses the app. If nobody touches the screen for five minutes, the device may
/// switch it off.
class ScreenTimeoutHandler final : public PersistentSingleton<ScreenTimeoutHandler> {
public:
    bool IsAppIdle() const;

private:
    void OnStart() override;
    void OnFrame() override;
    void OnPause() override;
    void OnResume() override;

    static constexpr float _screenSleepNewTimeOut = 300;
    double _appIdleSince = 0;
    double _lastTimeWhenCheckedIfAppIsIdle = 0;

    DESCRIBE(ScreenTimeoutHandler, PersistentSingleton<ScreenTimeoutHandler>)
};
