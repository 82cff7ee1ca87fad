#pragma once
#include "engine/core.h"

/// A new version of the app gets its bundles anew. Must stand before the launcher in the first scene, which asks what
/// is in the cache.
class ClearCacheOnUpdate final : public Component {
public:
    static constexpr const char* KEY_EXISTING_VERSION = "ExistingVersionKey"; // of the app at its last start
    static void ClearCache();

private:
    void OnStart() override;

    DESCRIBE(ClearCacheOnUpdate, Component)
};
