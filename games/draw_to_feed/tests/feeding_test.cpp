#include "engine/draw/camera.h"
#include "engine/scene/data.h"
#include "engine/scene/screen.h"
#include "games/draw_to_feed/game_controller.h"
#include "games/draw_to_feed/menus/menu_audio.h"
#include "games/draw_to_feed/screen_shot_capture.h"
#include "games/host/guide/guide.h"
#include "games/host/testing/hosted.h"

using namespace draw_to_feed;

class Feeding : public Hosted {
protected:
    Feeding() : Hosted("Games/draw_to_feed/DrawToFeed")
    {
        OpenPath();
        StartGame();
    }
    void Begin(int number)
    {
        *CURRENT_LEVEL = number - 1;
        Play();
        Run(2.1f);
    }
    static Level& Shown() { return GameController::instance()->CurrentLevel(); }
    static std::vector<Point> OnScreen(const std::vector<Point3>& stroke)
    {
        std::vector<Point> onScreen;
        for (const Point3 point : stroke)
            onScreen.push_back(Camera::Main()->ToScreen(point).Flat());
        return onScreen;
    }
    static void FollowHint(float speed = 600) { Hand::Stroke(OnScreen(Shown()._tutorialSetting->PathOf(0)), speed); }
    static bool Eats()
    {
        for (int waited = 0; waited < 24 && !Reachable("Restart"); ++waited)
            Run(0.5f);
        return !Shown()._target;
    }
};

TEST(Ink, GivesStarsForWhatIsLeft)
{
    const std::pair<int, int> cases[] = {{-100, -1}, {0, 3}, {33, 3}, {34, 2}, {66, 2}, {67, 1}};
    for (const auto& [used, stars] : cases)
        EXPECT_EQ(InkHelper::usedInkToStars(InkHelper::Fraction(used, 100)), stars) << used;
}

TEST_F(Feeding, ThePenComesBackForAChildWhoHasStoppedAndGoesWithTheFirstLine)
{
    Begin(1);
    const auto comes = [](float seconds) {
        for (float waited = 0; waited < seconds && !FirstInScene<ShowsHow>(); waited += 0.1f)
            Run(0.1f);
        return bool(FirstInScene<ShowsHow>());
    };
    Run(3);
    EXPECT_FALSE(FirstInScene<ShowsHow>());
    EXPECT_TRUE(comes(20));
    Run(10);
    EXPECT_TRUE(comes(1));
    Hand::Tap(Screen::Size() / 2); // draws a dot
    EXPECT_FALSE(comes(3));
}

TEST_F(Feeding, EachLevelIsWonByItsHintWithinTheInkAndHasItsOwnRecord)
{
    Run(1.8f);
    Look("splash");
    Begin(1);
    for (int number = 1; number <= TOTAL_LEVEL; ++number) {
        Touch("Hint");
        Run(0.1f);
        FollowHint();
        Run(1);
        Look("level" + std::to_string(number));
        ASSERT_TRUE(Eats()) << "level " << number;
        EXPECT_GE(GameDataManager::StarsOf(number), 2) << "level " << number;
        Touch(number < TOTAL_LEVEL ? "Next" : "Leave");
        Run(3.3f);
    }
    WaitForPath();
    EXPECT_EQ(KeptOfGame()._coins, 10);

    // A child who has finished all levels chooses one.
    StartGame();
    Play();
    EXPECT_FALSE(GameController::instance());
    Run(0.5f);
    Look("choice");
    Touch("Tiles/Level3");
    Run(2.1f);
    EXPECT_EQ(Shown().Owner().NameText(), "Level3");
}

TEST_F(Feeding, AgainPlaysTheLevelThatWasWon)
{
    Begin(2);
    FollowHint();
    ASSERT_TRUE(Eats());
    Touch("Restart");
    Run(3.3f);
    EXPECT_EQ(Shown().Owner().NameText(), "Level2");
}

TEST_F(Feeding, AfterTheFirstLevelATapAloneFeedsNobody)
{
    Begin(2);
    for (int number = 2; number <= TOTAL_LEVEL; ++number) {
        Hand::Tap(OnScreen({{-5.9f, 0, 0}})[0]);
        EXPECT_FALSE(Eats()) << "level " << number;
        *CURRENT_LEVEL = number;
        Touch(Reachable("Restart") ? "Restart" : "Again");
        Run(3.3f);
    }
}

TEST_F(Feeding, AnObstacleRefusesTheStrokeAndAllHangsStillUntilTheLift)
{
    Begin(2);
    const Point3 start = Shown()._character->Position();
    const std::vector<Point> way = OnScreen({{-2, -2, 0}, {-5.6f, -2, 0}});
    Hand::Press(way[0]);
    Hand::MoveAlong(way);
    Run(1);
    Look("warning");
    EXPECT_TRUE(FindObject("Drawing/Warning"));
    const Ref<strokes::Stroke> stroke = FirstInScene<strokes::Stroke>();
    EXPECT_GT(stroke->GetPoints().back()._x, -4);
    EXPECT_EQ(Shown()._character->Position(), start);
    Hand::Release();
    Run(0.2f);
    EXPECT_FALSE(FindObject("Drawing/Warning"));
    EXPECT_FLOAT_EQ(stroke->Get<Body>()->Mass(), (1 + stroke->GetPoints().size()) * 0.2f);
    EXPECT_FALSE(Eats());
    EXPECT_TRUE(FirstInScene<GameOverPopup>());
}

TEST_F(Feeding, EmptyInkLosesButNotAfterTheMeal)
{
    const auto scribble = [] {
        Hand::Stroke(OnScreen({{0, 2.5f, 0}, {5, 2.5f, 0}, {0, 2, 0}, {5, 1.5f, 0}, {0, 1, 0}}), 2500);
    };
    Begin(7); // it has the least ink
    scribble();
    Run(0.6f);
    ASSERT_TRUE(FirstInScene<GameOverPopup>());
    Touch("Restart");
    Run(3.3f);
    FollowHint();
    RunUntil([] { return !Shown()._target; });
    scribble();
    Run(1);
    EXPECT_FALSE(FirstInScene<GameOverPopup>());
    EXPECT_EQ(*CURRENT_LEVEL, 7);
}

TEST_F(Feeding, BeyondTheLastLevelItIsPlayedAgainAndLateOnesHaveNoHint)
{
    Begin(16);
    EXPECT_EQ(Shown().Owner().NameText(), "Level10");
    Touch("Hint");
    Run(0.2f);
    EXPECT_TRUE(FindObject("Hud/Toast"));
    EXPECT_FALSE(Shown().Find("Field/Dashed")->IsShown());

    Obstacle& obstacle = *FirstInScene<Obstacle>();
    obstacle.SetShape(ObstacleShape::None);
    EXPECT_FALSE(obstacle.Owner().GetBelow<Collider>());

    Object& follower = Copy(*Pack("Follower", R"({"children": [{"name": "Goal", "place": [5, 1]},
        {"name": "Eye", "draw_to_feed.SmoothCamera": {"target": "Goal", "fixedY": 2}}]})"),
                            &Game().Owner());
    Run(2);
    EXPECT_LT(Distance(follower.Find("Eye")->Position(), {5, 2, 0}), 0.01f);
}

static Routine KeepScaled(Texture* kept, Answer<Texture> scaled) { *kept = co_await scaled; }

TEST_F(Feeding, ALevelThatWasWonShowsItsOwnSmallPicture)
{
    Begin(2);
    std::vector<uint8_t> pixels;
    for (uint8_t place = 0; place < 64; ++place)
        pixels.insert(pixels.end(), {place, 0, 0, 255});
    const auto reds = [](const Texture& picture) {
        std::vector<int> red;
        for (size_t at = 0; at < picture.Pixels().size(); at += 4)
            red.push_back(picture.Pixels()[at]);
        return red;
    };
    const Texture picture = Texture::FromPixels(8, 8, pixels.data());
    Shown().Start(ScreenShotCapture::zipAndSave(2, picture));
    Run(0.5f);
    EXPECT_GT(GameDataManager::getLevelSprite(2).Width(), 2) << "the packed one";
    GameDataManager::finishLevel(2, 0.2f);
    EXPECT_EQ(reds(GameDataManager::getLevelSprite(2)), (std::vector{0, 4, 32, 36}));

    Texture smooth;
    Shown().Start(KeepScaled(&smooth, ScreenShotCapture::ScaleBilinear(picture, 2, 2)));
    Run(0.5f);
    EXPECT_EQ(reds(smooth), (std::vector{0, 4, 28, 32})) << "from between the pixels";
}

TEST_F(Feeding, ItsOwnMenuUnlocksChaptersByStars)
{
    for (int level = 1; level <= 6; ++level)
        GameDataManager::finishLevel(level, 0.2f);
    GameDataManager::finishLevel(1, 0.9f);
    Play();
    Copy(*Packed("Games/draw_to_feed/menus/Menu"), &Game().Owner());
    Run(0.1f);
    MenuAudio::instance()->PlayAudioBG("music", true, 0.5f);
    for (const char* button : {"Fold", "Tune", "Begin", "Chapter3", "Chapter2", "LevelButton2"}) {
        Look(std::string("before") + button);
        Touch(button);
        Run(0.3f);
    }
    EXPECT_EQ(GameStore::GetInt(KEY_GAME_MUSIC, 1), 0);
    EXPECT_EQ(GameStore::GetInt(LEVEL_IN_GAME), 12);
}

TEST_F(Feeding, ItsOwnDialogStopsAtALockedChapterAndAsksForARating)
{
    GameStore::Set("Rate3StarCountSinceLastRate", 4);
    Begin(10);
    Copy(*Packed("Games/draw_to_feed/menus/Dialogs"), &Game().Owner()).Find("Win")->Show();
    Run(1.5f);
    Look("dialog");
    Touch("Onwards");
    Run(0.2f);
    EXPECT_TRUE(FindObject("Hud/Toast"));
    EXPECT_EQ(GameStore::GetInt(LEVEL_IN_GAME), 10);
    Touch("Grade5");
    Touch("Rating/Panel/Ok");
    EXPECT_EQ(GameStore::GetInt("NeedRate", 1), 0);
}

TEST_F(Feeding, ItsOwnFailDialogKeepsTheHintOrLeadsHome)
{
    Begin(3);
    Object& dialogs = Copy(*Packed("Games/draw_to_feed/menus/Dialogs"), &Game().Owner());
    dialogs.Find("Fail")->Show();
    dialogs.Send("dealRateBg");
    Run(1);
    EXPECT_FALSE(dialogs.Find("Invitation")->IsShown()) << "not before level 15";
    Touch("Fail/Panel/HintNextTime");
    EXPECT_EQ(*HintedLevel, 3);
    Touch("Fail/Panel/Home");
    EXPECT_EQ(*HintedLevel, 0);
    EXPECT_EQ(GameStore::GetInt(LOAD_STARTSCENE_MODE), LevelPage);
    EXPECT_FALSE(GameDataManager::isAllLevelFinish());
    MenuAudio::instance()->MuteAll();
    EXPECT_EQ(GameStore::GetInt(KEY_GAME_SOUND, 1), 0);
    MenuAudio::instance()->ReplayAudio();
    EXPECT_EQ(GameStore::GetInt(KEY_GAME_SOUND), 1);
}

TEST_F(Feeding, AMealCountsAlsoWhenTheChildLeavesBeforeItsPopup)
{
    Begin(2);
    FollowHint();
    RunUntil([] { return !Shown()._target; });
    LeaveByFinger();
    EXPECT_EQ(KeptOfGame()._coins, 2);
}
