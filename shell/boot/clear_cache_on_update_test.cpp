#include "core/settings/app_version.h"
#include "engine/scene/world.h"
#include "engine/storage/bundle.h"
#include "engine/storage/files.h"
#include "engine/storage/settings.h"
#include "shell/boot/clear_cache_on_update.h"
#include <gtest/gtest.h>

TEST(AnUpdateOfTheApp, ForgetsTheBundlesOnce)
{
    std::string folder = testing::TempDir() + "updateXXXXXX";
    SetDataFolder(mkdtemp(folder.data()));
    ReopenSettings();
    const std::string hash(32, '1'), archive = DataFolder() + "empty.zip";
    const Ref<Object> app = &Make("App", nullptr).Add<AppVersion>().Owner();
    const auto isKeptBy = [&](const char* version) {
        Files::Write(archive, "PK\5\6" + std::string(18, '\0'));
        EXPECT_TRUE(BundleCache::Has("plane", hash) || BundleCache::Take(archive, "plane", hash));
        AppVersion::instance()->_bundleVersionCode = version;
        const Ref<Object> scene = &Make("Scene", nullptr).Add<ClearCacheOnUpdate>().Owner();
        World::Frame(1 / 60.0);
        scene->DestroyNow();
        return BundleCache::Has("plane", hash);
    };
    isKeptBy("453");
    EXPECT_TRUE(isKeptBy("453"));
    EXPECT_FALSE(isKeptBy("454"));
    EXPECT_TRUE(isKeptBy("454"));
    app->DestroyNow();
    Files::Delete(DataFolder());
}
