#include "engine/core.h"
#include "engine/net/http.h"
#include "engine/scene/workers/workers.h"
#include "engine/scene/world.h"
#include "engine/storage/files.h"
#include "engine/storage/settings.h"
#include "main_loop.h"
#include <gtest/gtest.h>
#include <memory>
#include <unistd.h>

namespace {

/// Deletes the file "unsent" when nobody holds this object any more. The app deletes recordings in the same way after
/// sending them.
struct Held {
    ~Held() { Files::Delete("unsent"); }
};

/// Does what the program does from its start to the end of main, and closes it while a job and a request are under way.
[[noreturn]] void PlayAndReturn()
{
    if (!MainLoop::Open(64, 48, false))
        std::exit(2);
    Files::Write("unsent", "a recording");
    World::Frame(1 / 60.0);
    Workers::Run(
        [] {
            usleep(200'000);
            return Files::Write("drawing", "a cat");
        },
        nullptr, [held = std::make_shared<Held>()](bool) {});
    Http::Get(nullptr, "http://127.0.0.1:1", [object = Ref<Object>(&Make("Card", nullptr))](HttpAnswer&) {});
    SecretSettings::Set("code", "ABCD1234");
    MainLoop::Close();
    std::exit(0);
}

TEST(Closing, WorkThatIsUnderWayEndsFirst)
{
    std::string folder = testing::TempDir() + "closingXXXXXX";
    ASSERT_TRUE(mkdtemp(folder.data()));
    SetDataFolder(folder);
    EXPECT_EXIT(PlayAndReturn(), testing::ExitedWithCode(0), "");
    EXPECT_TRUE(Files::Exists("drawing"));
    EXPECT_FALSE(Files::Exists("unsent"));
    EXPECT_EQ(SecretSettings::GetText("code"), "ABCD1234");
    ReopenSettings();
    Files::Delete(DataFolder());
}

}
