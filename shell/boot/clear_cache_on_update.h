#pragma once
#include "engine/core.h"

/// Clears the bundle cache after an update, so that the new version of the app fetches its bundles again. In the first
/// scene, this component must come before AppLauncher, which finds out which bundles are in the cache.
class ClearCacheOnUpdate final : public Component {
public:
    /// The name of the setting in which the app saves its version, to notice an update at the next start.
    static constexpr const char* KEY_EXISTING_VERSION = "ExistingVersionKey";
    static void ClearCache();

private:
    void OnStart() override;

    DESCRIBE(ClearCacheOnUpdate, Component)
};
