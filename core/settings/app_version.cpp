#include "core/settings/app_version.h"
#include "core/extensions/file_io.h"

COMPONENT(AppVersion);

void AppVersion::OnCreate()
{
    PersistentSingleton::OnCreate();
    SetAppVersions();
}

void AppVersion::SetAppVersions()
{
    // A text whose file is missing keeps its default.
    _version = FileIO::ReadTextFromResources("Version").value_or(_version);
    _bundleVersionCode = FileIO::ReadTextFromResources("BundleVersionCode").value_or(_bundleVersionCode);
}
