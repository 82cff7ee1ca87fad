#include "engine/device/device.h"
#include "engine/scene/app.h"
#include "engine/scene/world.h"
#include "engine/ui/input.h"
#include "shell/device/screen_timeout_handler.h"
#include <gtest/gtest.h>

static void Pass(int seconds)
{
    for (int i = 0; i < seconds; ++i)
        World::Frame(1);
}
static void TouchOnce()
{
    Input::InjectDown({100, 100});
    World::Frame(0.02);
    Input::InjectUp();
    World::Frame(0.02);
}

TEST(ScreenTimeout, TheScreenMaySleepFiveMinutesAfterTheLastTouch)
{
    Object& object = Make("Timeout", nullptr);
    object.Add<ScreenTimeoutHandler>();
    Pass(299);
    TouchOnce();
    Pass(290);
    EXPECT_TRUE(Device::IsAwake());
    Pass(25);
    EXPECT_FALSE(Device::IsAwake());
    TouchOnce();
    Pass(11);
    EXPECT_TRUE(Device::IsAwake());

    App::SetPaused(true);
    EXPECT_FALSE(Device::IsAwake());
    App::SetPaused(false);
    EXPECT_TRUE(Device::IsAwake());
    object.Destroy();
}
