#include "shell/boot/clear_cache_on_update.h"
#include "backend/client/app_calls.h"
#include "core/settings/app_version.h"
#include "core/settings/local_prefs.h"
#include "engine/storage/bundle.h"
#include <charconv>

COMPONENT(ClearCacheOnUpdate);

static const bool isOffered = [] {
    AppCalls::ClearBundleCache = &ClearCacheOnUpdate::ClearCache;
    return true;
}();

void ClearCacheOnUpdate::ClearCache() { BundleCache::DropAll(); }

void ClearCacheOnUpdate::OnStart()
{
    const std::string& text = AppVersion::instance()->_bundleVersionCode;
    int code = 0;
    if (std::from_chars(text.data(), text.data() + text.size(), code).ec != std::errc())
        return LogError("\"{}\" is no version code", text);
    if (code == LocalPrefs::GetInt(KEY_EXISTING_VERSION))
        return;
    ClearCache();
    LocalPrefs::SetInt(KEY_EXISTING_VERSION, code);
}
