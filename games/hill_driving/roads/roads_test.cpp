#include "engine/physics/body.h"
#include "engine/storage/files.h"
#include "engine/storage/settings.h"
#include "games/hill_driving/roads/test_drive.h"
#include "games/hill_driving/shop/stored.h"
#include <gtest/gtest.h>

namespace hill_driving {

class Roads : public testing::Test {
protected:
    Roads() { StartAnew(); }
    ~Roads() override { Files::Delete(DataFolder()); }
    static void StartAnew()
    {
        std::string folder = testing::TempDir() + "roadsXXXXXX";
        SetDataFolder(mkdtemp(folder.data()));
        ReopenSettings();
    }
};

TEST_F(Roads, CanJustBeFinishedWithANewCar)
{
    for (int road = 0; road < 3; ++road) {
        SCOPED_TRACE(road);
        float least = 100;
        TestDrive drive(road);
        while (drive.GoesOn()) {
            drive.Frame();
            least = std::min(least, drive.Fuel());
        }
        EXPECT_TRUE(drive.HasFinished()) << "only until " << drive.Place()._x;
        EXPECT_GT(least, 5);
        EXPECT_LT(least, 25) << "fuel is no matter at all";
    }
}

TEST_F(Roads, CannotBeFinishedByHoldingTheGas)
{
    for (int road = 0; road < 3; ++road) {
        TestDrive drive(road);
        drive._holdsTheGas = true;
        EXPECT_FALSE(drive.Finishes()) << road;
        EXPECT_GT(drive.Place()._x, 500) << "the first checkpoint is for everybody";
    }
}

TEST_F(Roads, SuitEveryCarHoweverGoodItBecame)
{
    for (int road = 0; road < 3; ++road)
        for (int car = 0; car < 3; ++car)
            for (const int level : {0, 5}) {
                SCOPED_TRACE(testing::Message() << "road " << road << ", car " << car << ", level " << level);
                StartAnew();
                for (const char* part : {"Engine", "Speed", "Suspension", "Fuel"})
                    GameStore::Set(part + std::to_string(car), level);
                TestDrive drive(road, car);
                while (drive.GoesOn())
                    drive.Frame();
                EXPECT_TRUE(drive.HasFinished()) << "only until " << drive.Place()._x;
            }
}

TEST_F(Roads, EachPartThatIsBoughtIsFelt)
{
    struct Measured {
        float _way, _fuel;
    };
    const auto measure = [](const char* part, double seconds) {
        StartAnew();
        if (*part)
            GameStore::Set(part, 5);
        TestDrive drive(0);
        while (drive.Seconds() < seconds)
            drive.Frame();
        return Measured{drive.Place()._x, drive.Fuel()};
    };
    EXPECT_GT(measure("Engine0", 6)._way, 1.15f * measure("", 6)._way);
    EXPECT_GT(measure("Speed0", 40)._way, 1.1f * measure("", 40)._way);
    EXPECT_GT(measure("Fuel0", 30)._fuel, 1.3f * measure("", 30)._fuel);
}

}
