#pragma once
#include "content/engines/mini_game_handler.h"
#include "engine/app/main_loop.h"
#include "engine/scene/scenes.h"
#include "engine/scene/workers/stepped_clock.h"
#include "tests/driver/driver.h"
#include "tests/driver/own_school.h"
#include "tests/walks/fingers.h"
#include <algorithm>
#include <fmt/format.h>
#include <gtest/gtest.h>

inline bool WaitFor(Function<bool()> holds, double seconds)
{
    for (const double end = Time::UnscaledNow() + seconds; !holds() && Time::UnscaledNow() < end;)
        SteppedClock::Step();
    return holds();
}

/// Base class of walks: tests that play through the whole app. Each walk starts on an empty device, with a school of
/// its own. A program can run only one walk, because the app can start only once in a program.
///
/// You can set two environment variables. PICTURES=out/walk saves pictures of the screen in the folder out/walk.
/// SIZE=1280x576 gives the screen the shape of a phone.
class Walk : public testing::Test {
protected:
    Walk()
    {
        Random::Seed(1);
        if (!_school.Open() || !MainLoop::Open(1024, 768, false))
            throw std::runtime_error("the app doesn't start");
        _driver.emplace(&_school.Door());
        if (const char* size = std::getenv("SIZE"))
            Do({fmt::format("size {}", size)});
        Do({"scene " + Scenes::All().front()});
    }
    ~Walk() override
    {
        EXPECT_EQ(_driver->Errors(), 0) << "errors in the log";
        if (HasFailure())
            Look("failed");
        MainLoop::Close();
        _school.Forget();
    }

    void Do(std::initializer_list<std::string> commands)
    {
        for (const std::string& command : commands)
            _driver->Do(command);
    }
    static void Look(const std::string& name)
    {
        if (const char* folder = std::getenv("PICTURES"))
            Driver::SavePicture(fmt::format("{}/{}.png", folder, name));
    }
    /// Leaves a game: during play, while it is paused, or after its end.
    void LeaveGame()
    {
        constexpr const char* WaysOut[] = {"ExitGamePopup/Popup/Panel/Yes", "Ok", "Leave", "Close", "Back", "Pause"};
        for (int taps = 0; taps < 40 && MiniGameHandler::instance(); ++taps) {
            if (std::ranges::none_of(WaysOut, TapIfThere))
                Do({"fiddle 0.2"});
            SteppedClock::Wait(0.6);
        }
    }

    OwnSchool _school;
    std::optional<Driver> _driver;
};
