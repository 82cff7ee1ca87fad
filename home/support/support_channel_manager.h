#pragma once
#include "core/single/persistent_singleton.h"
#include "engine/scene/needed.h"

class SupportChannel;

/// Shows the floating button on the child's home screens, until it is dismissed. With the next child it comes back.
class SupportChannelManager final : public PersistentSingleton<SupportChannelManager> {
public:
    void Reset() { _canEnable = true; }
    void OnDismissed() { _canEnable = false; }

private:
    void OnStart() override;
    void OnSceneLoaded(std::string_view scene);
    static bool IsSupportedScene();

    Needed<SupportChannel> _support;
    bool _canEnable = true;

    DESCRIBE(SupportChannelManager, PersistentSingleton<SupportChannelManager>, _support, OnDismissed)
};
