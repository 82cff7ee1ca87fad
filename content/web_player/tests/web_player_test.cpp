#include "content/progress/content_play_progress_handler.h"
#include "content/web_player/web_gl_player.h"
#include "engine/app/main_loop.h"
#include "engine/device/messages.h"
#include "engine/scene/scenes.h"
#include "engine/scene/workers/stepped_clock.h"
#include "tests/driver/driver.h"
#include "tests/driver/own_school.h"
#include <fmt/format.h>
#include <gtest/gtest.h>

namespace {

/// All tests share one run of the app, as all calls of a page do.
class HostedApp : public testing::Test {
protected:
    static void SetUpTestSuite()
    {
        _school = new OwnSchool;
        ASSERT_TRUE(_school->Open() && MainLoop::Open(1024, 768, false));
        HostingPage::Told.Add(nullptr,
                              [](std::string_view event, std::string_view) { _told += std::string(event) + " "; });
        WebGLPlayer::StartApp();
        SteppedClock::Wait(0.05);
        Play("Clock_1"); // the app doesn't know its contents yet
        ASSERT_EQ(Until("started"), "ready started ");
        Close();
    }
    static void TearDownTestSuite()
    {
        MainLoop::Close();
        delete _school;
    }

    static void Play(const std::string& id, bool hasButton = false)
    {
        HostingPage::Receive("PlayContent",
                             fmt::format(R"({{"_contentId": "{}", "_fullScreenBttnStatus": {}}})", id, hasButton));
    }
    static void Close()
    {
        HostingPage::Receive("CloseContent", "");
        EXPECT_TRUE(Until("closed").ends_with("closed "));
        EXPECT_EQ(Scenes::Current(), WebGLPlayer::WEB_SCENE);
        EXPECT_FALSE(ContentPlayProgressHandler::IsPlaying());
        Do("expect LoadingUI gone");
    }
    /// All that the page has been told since the last call.
    static std::string Until(std::string_view event)
    {
        for (int frames = 0; frames < 1200 && _told.find(event) == _told.npos; ++frames)
            SteppedClock::Step();
        return std::exchange(_told, {});
    }
    static void Do(std::string_view line) { Driver(&_school->Door()).Do(line); }

    static inline OwnSchool* _school;
    static inline std::string _told;
};

TEST_F(HostedApp, AClosedContentMakesRoomForTheNext)
{
    const int errors = ErrorCount();
    for (const char* id : {"LetterSelection_1", "GP0019", "Practise_Letter_1", "Ebook_1"}) {
        Play(id);
        EXPECT_EQ(Until("started"), "started ") << id;
        SteppedClock::Wait(1);
        Close();
    }
    Play("Jigsaw_1"); // while its bundle is on the way
    Close();
    SteppedClock::Wait(2);
    EXPECT_EQ(Scenes::Current(), WebGLPlayer::WEB_SCENE);
    EXPECT_EQ(ErrorCount(), errors);
}

TEST_F(HostedApp, ASecondRequestOnlyChangesTheButton)
{
    Play("LetterSelection_1", true);
    Until("started");
    Do("wait 2");
    Do("tap FullScreen");
    EXPECT_EQ(Until("fullscreen"), "fullscreen ");

    Play("Clock_1", false);
    EXPECT_EQ(Until("refused"), "refused ");
    Do("wait 1");
    Do("expect FullScreen gone");
    Do("tap Back");
    EXPECT_EQ(Until("closed"), "ended closed ");
}

TEST_F(HostedApp, NonsenseChangesNothingAndAFailureLeadsBack)
{
    HostingPage::Receive("PlayContent", "{\"_contentId\": ");
    Do("wait 0.5");
    Do("expect LoadingUI gone");
    EXPECT_EQ(_told, "");

    Play("Nothing_1");
    Do("until OneButtonPopup");
    Do("wait 1");
    Do("tap Ok");
    EXPECT_TRUE(Until("closed").starts_with("failed "));
    Do("wait 0.5");
    EXPECT_EQ(Scenes::Current(), WebGLPlayer::WEB_SCENE);
    Do("expect LoadingUI gone");
}

}
