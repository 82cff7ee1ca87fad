#include "engine/physics/body.h"
#include "engine/scene/screen.h"
#include "games/egg_up/game_manager.h"
#include "games/egg_up/player.h"
#include "games/egg_up/tower.h"
#include "games/host/testing/hosted.h"

using namespace Egg_up;
using Leaf = Egg_up::Platform;

class Beanstalk : public Hosted {
protected:
    Beanstalk() : Hosted("Games/egg_up/EggUp")
    {
        OpenPath();
        StartGame();
        Play();
    }
    static bool IsOver() { return FirstInScene<GameManager>()->IsOver(); }
    static Object& Egg() { return FirstInScene<Player>(Hidden::Too)->Owner(); }
    static float Rise() { return Egg().Get<Body3>()->Velocity()._y; }

    static void Turn(float degrees)
    {
        const Point half{degrees / FirstInScene<RotateLevel>()->sensitivity / 2, 0};
        Hand::Drag(Screen::Size() / 2 + half, Screen::Size() / 2 - half, 0.25f);
    }
    /// Waits until the egg is near the top of a jump. Then turns the tower to bring the highest leaf below
    /// the egg to the place where the egg lands. If `beside` isn't 0, the leaf stops that many degrees away.
    static void Jump(float beside = 0)
    {
        while (Rise() < 4 && !IsOver())
            Run(0.05f);
        while (Rise() > 2.5f && !IsOver())
            Run(0.05f);
        const Object* leaf = nullptr;
        for (const Leaf& platform : All<Leaf>())
            if (platform.Owner().Position()._y < Egg().Position()._y - 0.3f)
                leaf = &platform.Owner();
        if (!IsOver())
            Turn(ShortestTurn(leaf->WorldRotation().Angles()._y, beside));
    }
    static void CheckTower(size_t size)
    {
        ASSERT_EQ(All<Leaf>().Count(), size);
        size_t i = 0;
        bool mayHaveDiamond = false;
        for (const Leaf& platform : All<Leaf>()) {
            EXPECT_TRUE(!platform.diamond || mayHaveDiamond) << i;
            EXPECT_TRUE(!platform.hasBouncePad || (i > 0 && i < size - 3 && !platform.diamond)) << i;
            mayHaveDiamond = !platform.diamond;
            ++i;
        }
    }
};

TEST_F(Beanstalk, AllTenTowersAreClimbedAndTheLastIsPlayedAgain)
{
    for (int level = 0; level < 10; ++level) {
        CheckTower(size_t(35 + 5 * level));
        for (int jumps = 0; jumps < 200 && !IsOver(); ++jumps) {
            Jump();
            if (level == 0 && jumps % 6 == 0)
                Look("egg_" + std::to_string(jumps));
        }
        Run(1);
        ASSERT_EQ(GameStore::GetInt(LevelKey), std::min(level + 1, 9));
        ASSERT_EQ(All<CustomPopup>().Count(), 1u);
        ASSERT_EQ(Reachable("Next") != nullptr, level < 9);
        Touch(level < 9 ? "Next" : "Restart");
        Run(1.5f);
    }
    EXPECT_EQ(FirstInScene<GameManager>()->Level(), 9);
    const int diamonds = GameStore::GetInt("EggScore");
    LeaveByFinger();
    EXPECT_GT(diamonds, 30);
    EXPECT_EQ(KeptOfGame()._coins, diamonds);
}

TEST_F(Beanstalk, WaitingGainsNothingAndTurningTheLeavesAwayLoses)
{
    CameraController& rig = *FirstInScene<CameraController>();
    const Point3 rest = rig.Find("Camera")->Position();
    rig.Start(rig.Shake(0.5f, 0.2f));
    Run(8);
    EXPECT_EQ(rig.Find("Camera")->Position(), rest);
    EXPECT_FALSE(IsOver());
    EXPECT_LT(Egg().Position()._y, 3);
    for (int jumps = 0; jumps < 5; ++jumps)
        Jump(180);
    EXPECT_FALSE(IsOver()) << "the lowest leaf is there on all sides";
    while (Egg().Position()._y < 7 && !IsOver())
        Jump();
    for (int jumps = 0; jumps < 10 && !IsOver(); ++jumps)
        Jump(180);
    Run(1);
    EXPECT_EQ(All<GameOverPopup>().Count(), 1u);
    Touch("Restart");
    Run(1.5f);
    EXPECT_EQ(FirstInScene<GameManager>()->Level(), 0);
}
