#pragma once
#include "core/single/persistent_singleton.h"

/// The app's version, read from files that are packed with it.
class AppVersion final : public PersistentSingleton<AppVersion> {
public:
    std::string _version = "6.13.1";
    std::string _bundleVersionCode = "454"; // a whole number that grows with each release
    void SetAppVersions();

private:
    void OnCreate() override;

    DESCRIBE(AppVersion, PersistentSingleton<AppVersion>, _version, _bundleVersionCode, SetAppVersions)
};
