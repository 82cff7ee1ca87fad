#pragma once
#include "core/single/persistent_singleton.h"
#include "engine/scene/needed.h"

class SupportChannel;

/// Shows the floating button for parents (support_channel.h) on the child's home screens until somebody dismisses it.
/// When the next child signs in, the button is shown again.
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
