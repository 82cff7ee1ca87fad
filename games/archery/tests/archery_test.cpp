#include "engine/draw/camera.h"
#include "engine/draw/sprite.h"
#include "games/archery/bow.h"
#include "games/archery/scores.h"
#include "games/archery/target.h"
#include "games/host/testing/hosted.h"

namespace archery {

class Archery : public Hosted {
protected:
    Archery() : Hosted("Games/archery/TwoDArchery")
    {
        OpenPath();
        StartGame();
        Look("splash");
        Play();
        Board().Get<Movement>()->SwitchOn(false);
    }
    static Object& Board() { return Target::instance()->Owner(); }
    static DataManager& Data() { return *DataManager::instance(); }
    static Point BesideBow(Point away)
    {
        return Camera::Main()->ToScreen(BowController::instance()->Owner().WorldPosition() + away).Flat();
    }
    /// How far above the target's middle the dots pass.
    static float Previewed()
    {
        const Object& dots = FirstInScene<Path>()->Owner();
        Point before, after;
        for (size_t i = 0; i < dots.ChildCount() && (i < 2 || after._x < 0); ++i)
            before = std::exchange(after, (dots.Child(i).WorldPosition() - Board().WorldPosition()).Flat());
        return Lerp(before._y, after._y, before._x / (before._x - after._x));
    }
    static void Aim(float height, float pull = 1.2f)
    {
        Hand::Press(BesideBow({-0.5f, 0}));
        float angle = 10;
        for (int tries = 0; tries < 8; ++tries) {
            Hand::MoveTo(BesideBow(DirectionOf(angle) * -(0.5f + pull)), 0.05f);
            angle += (height - Previewed()) * 6;
        }
    }
    static int Shoot()
    {
        const int before = Data().CurrentScore();
        Hand::Release();
        Run(1);
        Look("hit");
        Run(2.5f);
        return Data().CurrentScore() - before;
    }
};

TEST_F(Archery, TheDotsTellWhereItLandsWithinOneRing)
{
    Look("waiting");
    for (const float pull : {1.2f, 0.85f, 0.7f})
        for (const auto& [height, points] : {std::pair{0.f, 50}, {0.78f, 30}, {-0.78f, 30}}) {
            Data().SetNumberOfArrows(5);
            Aim(height, pull);
            Look("aim");
            EXPECT_FALSE(FindObject("P15")->Get<Sprite>()->IsOn() && pull > 1) << "dots behind the target";
            const int won = Shoot();
            EXPECT_NEAR(won, points, 10) << pull << " " << height;
            EXPECT_EQ(Data().NumberOfArrows(), won == 50 ? 6 : 4);
        }
}

TEST_F(Archery, TheMiddleSavesTheLastArrowAndTheSchoolHearsTheBest)
{
    for (int shot = 0; shot < 4; ++shot) {
        Aim(4.5f);
        EXPECT_EQ(Shoot(), 0);
    }
    Aim(0.1f);
    ASSERT_EQ(Shoot(), 50);
    EXPECT_EQ(Data().NumberOfArrows(), 2);
    for (int shot = 0; shot < 2; ++shot) {
        Aim(-1.25f);
        Shoot();
    }
    const int score = Data().CurrentScore();
    EXPECT_GT(score, 50);
    EXPECT_FALSE(BowController::instance()->HasArrow());
    Run(2);
    Touch("Panel/Restart");
    Run(2);
    EXPECT_EQ(Data().CurrentScore(), 0);
    EXPECT_EQ(DataManager::LoadPlayerData()._bestScore, score);
    LeaveByFinger();
    EXPECT_EQ(KeptOfGame()._coins, score);
}

TEST_F(Archery, APullMayBeginAnywhereBeforeTheBowButATapThereShootsNothing)
{
    Hand::Drag(BesideBow({3, 1}), BesideBow({1.8f, 1}));
    Run(3.5f);
    EXPECT_EQ(Data().NumberOfArrows(), Data().CurrentScore() == 50 ? 6 : 4);
    const int arrows = Data().NumberOfArrows();
    Hand::Tap(BesideBow({3, 1}));
    Run(0.5f);
    EXPECT_EQ(Data().NumberOfArrows(), arrows);
}

TEST_F(Archery, NeitherAWeakPullNorOneBeforeTheBowShoots)
{
    Hand::Drag(BesideBow({-0.5f, 0}), BesideBow({-0.7f, 0}));
    Hand::Drag(BesideBow({1, 0}), BesideBow({4, 1}));
    Run(0.5f);
    EXPECT_EQ(Data().NumberOfArrows(), 5);
    EXPECT_FALSE(FindObject("P1")->Get<Sprite>()->IsOn());
}

}
