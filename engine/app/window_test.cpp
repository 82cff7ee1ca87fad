#include "engine/core.h"
#include "engine/draw/camera.h"
#include "engine/draw/window.h"
#include "engine/scene/app.h"
#include "engine/scene/world.h"
#include "main_loop.h"
#include <GLES3/gl3.h>
#include <SDL2/SDL.h>
#include <atomic>
#include <chrono>
#include <cstdlib>
#include <gtest/gtest.h>
#include <thread>

namespace {

using Clock = std::chrono::steady_clock;

void Tell(SDL_WindowEventID what)
{
    SDL_Event event{};
    event.type = SDL_WINDOWEVENT;
    event.window.event = what;
    SDL_PushEvent(&event);
}

/// Minimises the app in its third frame, and brings it back after a while.
class Grownup : public Component {
public:
    static inline std::string _seen;

    void OnFrame() override
    {
        if (_returned) {
            const std::chrono::duration<double> passed = Clock::now() - *_returned;
            _seen += Time::UnscaledFrame() <= float(passed.count()) ? " goes on" : " has missed the time away";
            App::Quit();
        } else if (++_frames == 3)
            std::thread([] {
                Tell(SDL_WINDOWEVENT_MINIMIZED);
                while (!_isPaused)
                    SDL_Delay(1);
                SDL_Delay(200);
                _isBack = true;
                Tell(SDL_WINDOWEVENT_RESTORED);
            }).detach();
        else if (_isPaused)
            _seen += " moves";
    }
    void OnPause() override
    {
        _seen += "pauses";
        _isPaused = true;
    }
    void OnResume() override
    {
        _seen += _isBack ? " resumes" : " resumes too early";
        _returned = Clock::now();
    }

private:
    static inline std::atomic<bool> _isPaused, _isBack;
    std::optional<Clock::time_point> _returned;
    int _frames = 0;
    DESCRIBE(Grownup, Component)
};
COMPONENT(Grownup);

struct Windows : testing::Test {
    Windows()
    {
        setenv("SDL_VIDEODRIVER", "offscreen", 1);
        setenv("SDL_AUDIODRIVER", "dummy", 1);
        isOpen = MainLoop::Open(64, 48, true);
    }
    ~Windows() override { MainLoop::Close(); }
    bool isOpen;
};

TEST_F(Windows, WhereNothingMovesThePictureComesBack)
{
    ASSERT_TRUE(isOpen);
    const Ref<Object> screen = &Make("Screen", nullptr);
    screen->Add<Camera>()._background = {1, 0, 0};
    const auto isRed = [] {
        World::Frame(1 / 60.0);
        return Window::Shown().Pixels()[0] == 255;
    };
    EXPECT_TRUE(isRed());
    for (const SDL_WindowEventID back : {SDL_WINDOWEVENT_EXPOSED, SDL_WINDOWEVENT_RESTORED}) {
        glClearColor(0, 0, 0, 1); // another window lay over it
        glClear(GL_COLOR_BUFFER_BIT);
        EXPECT_FALSE(isRed());
        Tell(back);
        EXPECT_TRUE(isRed());
    }
    screen->DestroyNow();
}

TEST_F(Windows, LeaveRoomForTitleAndFrameOnASmallDisplay)
{
    MainLoop::Close();
    ASSERT_TRUE(MainLoop::Open(8000, 6000, true));
    constexpr int TitleAndFrame = 40;
    SDL_Rect display;
    ASSERT_EQ(SDL_GetDisplayUsableBounds(0, &display), 0);
    int width = 0, height = 0;
    SDL_GetWindowSize(SDL_GL_GetCurrentWindow(), &width, &height);
    EXPECT_LE(height + TitleAndFrame, display.h);
    EXPECT_NEAR(float(width) / float(height), 4 / 3.f, 0.01f);
}

TEST_F(Windows, NothingGoesOnWhileTheyAreMinimised)
{
    ASSERT_TRUE(isOpen);
    Make("Grown-up", nullptr).Add<Grownup>();
    MainLoop::Run();
    EXPECT_EQ(Grownup::_seen, "pauses resumes goes on");
}

}
