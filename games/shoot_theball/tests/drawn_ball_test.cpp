#include "engine/device/device.h"
#include "engine/draw/camera.h"
#include "engine/draw/line.h"
#include "engine/scene/data.h"
#include "games/host/testing/hosted.h"
#include "games/shoot_theball/game_manager.h"
#include "games/shoot_theball/level_manager.h"

using namespace shoot_theball;

class DrawnBall : public Hosted {
protected:
    DrawnBall() : Hosted("Games/shoot_theball/ShootTheBall")
    {
        OpenPath();
        StartGame();
    }
    static void Choose(int number)
    {
        Touch("Tile" + std::to_string(number));
        Run(0.3f);
    }
    void Begin(int number)
    {
        GameStore::Set("STBHighestlevel", number - 1);
        Play();
        Choose(number);
    }
    static Object& Part(std::string_view name) { return *FirstInScene<GameManager>()->Find(name); }
    static void Draw(const std::vector<Point3>& stroke, float speed = 700)
    {
        std::vector<Point> onScreen;
        for (const Point3 point : stroke)
            onScreen.push_back(Camera::Main()->ToScreen(point).Flat());
        Hand::Stroke(onScreen, speed);
    }
    static bool Wins()
    {
        for (int waited = 0; waited < 40 && !Reachable("Restart"); ++waited)
            Run(0.5f);
        return FirstInScene<CustomPopup>();
    }
};

TEST_F(DrawnBall, EachLevelIsWonByItsWalkthroughAndTheSchoolHearsOfIt)
{
    Run(2.2f);
    Look("splash");
    Begin(1);
    for (int number = 1; number <= TOTAL_LEVELS; ++number) {
        ASSERT_EQ(*CURRENT_LEVEL, number - 1);
        Touch("Hint");
        Run(0.1f);
        ASSERT_TRUE(Part("Walkthrough").IsShown());
        Draw(Part("Walkthrough").Get<Line>()->Points());
        Run(1.2f);
        Look("level" + std::to_string(number));
        ASSERT_TRUE(Wins()) << "level " << number;
        EXPECT_EQ(FirstInScene<PercentageScrollbar>()->getStarCount(), 3) << "level " << number;
        EXPECT_EQ(bool(Reachable("Next")), number < TOTAL_LEVELS);
        Touch(number < TOTAL_LEVELS ? "Next" : "Leave");
        Run(1.5f);
    }
    WaitForPath();
    EXPECT_EQ(KeptOfGame()._coins, 10);
    EXPECT_EQ(CoinsCore::fetchCoins(), 200 - 8 * 10 + 10 * 50) << "a hint has its price, a first win its prize";
}

TEST_F(DrawnBall, ALevelIsWonWithTheBallInTheGoal)
{
    Begin(1);
    Touch("Hint");
    Run(0.1f);
    Draw(Part("Walkthrough").Get<Line>()->Points());
    RunUntil([] { return HighestLevel() == 1; });
    EXPECT_EQ(CoinsCore::fetchCoins(), 250);
    LeaveByFinger();
    EXPECT_EQ(KeptOfGame()._coins, 1);
}

TEST_F(DrawnBall, OneStarInEachLevelPaysForAllLooksAndHints)
{
    Begin(1);
    int prices = 8 * 10; // of the hints
    const auto& catalogue = *Packed("Games/shoot_theball/Catalogue")->Get<CustomizeDataSetSetting>();
    for (const LookKind kind : LookKinds)
        for (int index = 0; const CustomizeNode* item = catalogue.Item(kind, index); ++index)
            prices += item->_cost;
    EXPECT_GE(CoinsCore::fetchCoins() + TOTAL_LEVELS * FirstInScene<GameManager>()->GetPrizeCoins(1), prices);
}

TEST_F(DrawnBall, ALevelPaysOnce)
{
    GameStore::Set("STBHighestlevel", 1);
    Play();
    Choose(1);
    Touch("Hint");
    Run(0.1f);
    Draw(Part("Walkthrough").Get<Line>()->Points());
    ASSERT_TRUE(Wins());
    EXPECT_EQ(CoinsCore::fetchCoins(), 200);
}

TEST_F(DrawnBall, AfterTheFirstLevelATapAloneLoses)
{
    Begin(2);
    for (int level = 1; level < TOTAL_LEVELS; ++level) {
        Draw({{6, 3, 0}, {6, 3, 0}});
        EXPECT_FALSE(Wins()) << "level " << level + 1;
        *CURRENT_LEVEL = std::min(level + 1, TOTAL_LEVELS - 1);
        Touch("Restart");
        Run(1.5f);
    }
}

TEST_F(DrawnBall, StrokesKeepOffThingsAndEndWithTheInk)
{
    Begin(2);
    const Point3 ball = Part("Ball").Position();
    Draw({ball, {0, 2, 0}});
    Run(1);
    EXPECT_EQ(All<strokes::Stroke>().Count(), 0u);
    EXPECT_EQ(Part("Ball").Position(), ball);

    Draw({{-6.3f, -2, 0}, {3, -2, 0}}, 9000);
    const strokes::Points& stopped = FirstInScene<strokes::Stroke>()->GetPoints();
    EXPECT_LT(stopped.back()._x, -4.8f) << "the post";

    Draw({{0, 3, 0}, {6, 3, 0}, {0, 2.5f, 0}, {6, 2, 0}, {0, 1.5f, 0}, {6, 1, 0}, {0, 0.5f, 0}}, 5000);
    Draw({{1, 3.3f, 0}, {3, 3.3f, 0}});
    EXPECT_EQ(All<strokes::Stroke>().Count(), 2u);
    EXPECT_EQ(FirstInScene<PercentageScrollbar>()->getStarCount(), 0);
}

TEST_F(DrawnBall, ABoughtBallIsUsedAndEditedSavesAreNotBelieved)
{
    Play();
    Look("levels");
    Touch("OpenShop");
    Run(0.1f);
    for (const char* cell : {"Ball1", "Material3", "Ball0", "Ball1"})
        Touch(cell);
    Run(1);
    Look("shop");
    EXPECT_EQ(CoinsCore::fetchCoins(), 150);
    GameStore::Set("App_ID_shoot_theball.CoinsCore_coin", 999);
    Touch("Ball5");
    Run(0.6f);
    Touch("Ok");
    Run(0.6f);
    Touch("Done");
    Run(0.1f);
    Choose(1);
    EXPECT_NE(Part("Ball").Get<Sprite>()->GetPicture().ToText().find("basketball"), std::string::npos);

    GameStore::Set("App_ID_shoot_theball.CustomizePlayerData_ballSpriteIndex", 5);
    EXPECT_FALSE(CustomizePlayerData().Load());
    Touch("Hint");
    Run(0.1f);
    EXPECT_TRUE(LevelNode().Load());
    GameStore::Set("App_ID_shoot_theball.LevelNode_0_starsCompletedCount", 3);
    EXPECT_FALSE(LevelNode().Load());
}

TEST_F(DrawnBall, ItsOwnScreensShowRecordsAndPrizes)
{
    Begin(1);
    LevelManager& levels = *LevelManager::instance();
    levels.unLockNextLevel();
    levels.UpdateLevelNode(1, {._isComplete = true, ._starsCompletedCount = 2});
    EXPECT_EQ(levels.getLastLevelIndex(), 1);
    Object& screens = Copy(*Pack("Screens", R"({"Canvas": {}, "children": [
        {"use": "Games/Kit/LevelTile", "shoot_theball.LevelNode_UI": {"levelIndex": 1}},
        {"use": "Kit/Title", "name": "Prize", "shoot_theball.LevelCompleteManager": {"levelCompleteText": ".", "prizeText": "."}}]})"),
                           &Game().Owner());
    screens.Find("Prize")->Send("ShowStars", 2);
    FirstInScene<CoinManager>()->addCoin(10);
    Run(1);
    EXPECT_TRUE(screens.Find("LevelTile/Stars/Star2/Full")->IsShown());
    EXPECT_EQ(screens.Find<Text>("Prize")->GetText(), "40");
    EXPECT_EQ(Part("Hud/Purse/Number").Get<Text>()->GetText(), "210");
    levels.getLevelNode(1)->Flush();
    EXPECT_FALSE(levels.getLevelNode(1)->Load());
    FirstInScene<CoinManager>()->resetCoins();
    EXPECT_EQ(CoinsCore::fetchCoins(), 200);

    CustomizeDataSetCore owned{{}, {}, {2, 4}};
    owned.removeIndex(LookKind::Ball, 2);
    EXPECT_EQ(owned.ballSpritesIndex, std::vector{4});
}

TEST_F(DrawnBall, AMenuOfItsOwnPausesAndLeaves)
{
    Begin(3);
    FirstInScene<Pencil>()->changeInkColor({1, 0, 0, 1});
    for (const bool isPaused : {true, false}) {
        isPaused ? LevelManager::instance()->PauseGame() : LevelManager::instance()->ResumeGame();
        Draw({{4, 3, 0}, {6, 3, 0}});
        EXPECT_EQ(All<strokes::Stroke>().Count(), isPaused ? 0u : 1u);
    }
    Object& menu = Copy(*Pack("Menu", R"({"shoot_theball.MenuManager": {}})"), &Game().Owner());
    Run(0.1f);
    EXPECT_TRUE(Device::IsAwake());
    menu.Send("WebPage", std::string("https://example.org/"));
    menu.Send("QuitGame");
    WaitForPath();
    EXPECT_EQ(KeptOfGame()._coins, 2);
}
