#include "engine/draw/camera.h"
#include "engine/physics/physics.h"
#include "games/happy_stack/controller.h"
#include "games/happy_stack/game_manager.h"
#include "games/host/guide/guide.h"
#include "games/host/testing/hosted.h"

using namespace HappyStackGame;

class Circus : public Hosted {
protected:
    Circus() : Hosted("Games/happy_stack/HappyStack")
    {
        OpenPath();
        StartGame();
    }
    void Begin()
    {
        Play();
        Run(0.5f);
        Hand::Tap(OnScreen({0, 0}));
        Run(1);
    }
    static Spawner& Source() { return *FirstInScene<Spawner>(); }
    static Point OnScreen(Point place) { return Camera::Main()->ToScreen(place).Flat(); }
    static Ref<Object> TapAt(Point place)
    {
        const Ref<Object> shape = Source().currentShape;
        Hand::Tap(OnScreen(place));
        Run(1);
        return shape;
    }
    /// Drops the shape a little above whatever is there.
    static void StackAt(float x)
    {
        ASSERT_TRUE(Source().currentShape);
        const Collider& shape = *Source().currentShape->Get<Collider>();
        const Point size = (shape.BoundsMax() - shape.BoundsMin()).Flat();
        TapAt({x, 9.15f - Physics::Box({x, 9}, size, 0, {0, -1}, 20, {._triggers = false})._distance});
    }
};

TEST_F(Circus, EveryLevelCanBeStackedAndAfterTheLastItIsPlayedAgain)
{
    const std::vector<float> Places[] = {{-1, 1, -1, 1},
                                         {-0.6f, 0.6f, 0, 0, 0},
                                         {-0.7f, 0.7f, 0, -0.6f, 0.6f, -0.6f},
                                         {-0.6f, 0.6f, 0, -0.6f, 0.7f, -0.6f},
                                         {-1.5f, 1.5f, -1.5f, 1.5f, -1.5f, 1.5f, -1.5f},
                                         {0, -0.6f, 0.6f, 0, -0.6f, 0.6f, 0, 0},
                                         {-2, 0, 2, -2, 0, 2, -2, 0, 2},
                                         {0, -0.6f, 0.6f, 0, -0.6f, 0.6f, 0, -0.6f, 0.6f},
                                         {-2.4f, 0, 2.4f, -2.4f, 0, 2.4f, -0.6f, 0.6f, -2.4f, 0.6f, 2.4f},
                                         {0, -0.6f, 0.6f, 0, -0.6f, 0.6f, 0, -0.6f, 0.6f, 0, -0.6f, 0.7f}};
    Begin();
    for (int level = 0; level < 10; ++level) {
        for (const float x : Places[level])
            StackAt(x);
        Look("stack_" + std::to_string(level + 1));
        Run(3);
        ASSERT_EQ(*HSConstant::CURRENT_LEVEL, level + 1);
        ASSERT_EQ(Reachable("Next") != nullptr, level < 9);
        if (level < 9) {
            Touch("Next");
            Run(2);
        }
    }
    LeaveByFinger();
    EXPECT_EQ(KeptOfGame()._coins, 300);
    StartGame();
    Begin();
    EXPECT_EQ(*HSConstant::CURRENT_LEVEL, 10);
    EXPECT_TRUE(Source().currentShape);
}

TEST_F(Circus, AChildWhoStopsAfterTheFirstTapSeesAHandAgain)
{
    Begin();
    EXPECT_FALSE(FirstInScene<ShowsHow>());
    Run(20);
    EXPECT_TRUE(FirstInScene<ShowsHow>());
    StackAt(-1);
    EXPECT_FALSE(FirstInScene<ShowsHow>()) << "wherever it goes on";
}

TEST_F(Circus, ShapesMakeThemselvesRoomAndOneOnTheFloorLoses)
{
    Begin();
    const Ref<Object> first = TapAt({0, -2.2f}); // half in the podium
    EXPECT_NEAR(first->Position()._y, -1.65f, 0.05f);
    const Ref<Object> second = TapAt({0.7f, -1.5f});
    EXPECT_NEAR(first->Position()._x, 0, 0.03f) << "it isn't knocked away";
    EXPECT_GT(second->Position()._x, 1);

    const Ref<Object> third = Source().currentShape;
    Hand::Press(OnScreen({-5, 0}));
    Hand::MoveTo(OnScreen({-5, -4.2f}), 0.5f); // over the floor, but in the hand
    Hand::MoveTo(OnScreen({-1.5f, -2}), 0.5f);
    Hand::Release();
    Run(1);
    EXPECT_NEAR(third->Position()._x, -1.9f, 0.05f) << "beside the finger";

    TapAt({5, 0}); // the last shape: the countdown begins, but the shape falls on the floor
    Run(3);
    EXPECT_EQ(All<ResultPopup>().Count(), 1u);
    EXPECT_EQ(*HSConstant::CURRENT_LEVEL, 0);
    Touch("Restart");
    Run(2);
    EXPECT_TRUE(Source().currentShape) << "without a tap";
}

TEST_F(Circus, OneSkipCostsEightyAndAgainIsTheSameLevel)
{
    *HSConstant::SCORE = 170;
    Begin();
    Look("stack_skip");
    Touch("Skip");
    Run(1);
    EXPECT_EQ(*HSConstant::SCORE, 90);
    EXPECT_FALSE(Reachable("Skip"));
    for (const float x : {-2, 0, 2})
        StackAt(x);
    Run(3);
    Touch("Restart");
    Run(2);
    EXPECT_EQ(GameStore::GetInt(LevelKey), 0);
    EXPECT_EQ(*HSConstant::CURRENT_LEVEL, 0);

    Touch("Hud/Sound");
    EXPECT_FALSE(GameAudio().GetMusicState());
    Source().RandomColors();
    EXPECT_GE(Source().levels[0].backgroundColor._b, 0.6f);
    Game().IsPause = true;
    FirstInScene<GameManager>()->Reload(true);
    Source().Owner().Send("Home");
    Run(1);
    EXPECT_FALSE(Game().IsPause);
    EXPECT_FALSE(*GameManager::instantGame);
}

TEST_F(Circus, OnHardTheStackMustStandForFiveSeconds)
{
    Game()._difficultyLevel = BaseGameBehaviour::Difficulty::Hard;
    Begin();
    for (const float x : {-1, 1, -1, 1})
        StackAt(x);
    Run(3.5f);
    EXPECT_EQ(*HSConstant::CURRENT_LEVEL, 0);
    Run(1);
    EXPECT_EQ(*HSConstant::CURRENT_LEVEL, 1);

    FirstInScene<GameManager>()->Reload(false);
    Run(0.4f);
    EXPECT_FALSE(Game().IsPause);
}
