#include "backend/client/servers.h"
#include "engine/device/device.h"
#include "engine/scene/data.h"
#include "games/host/testing/hosted.h"
#include "games/unblock_the_ball/game_manager.h"
#include "games/unblock_the_ball/generic_dialog.h"
#include "shell/popups/parental_lock_ui.h"
#include "shell/screens/ui_manager.h"

using namespace unblock_the_ball;

class UnblockTheBall : public Hosted {
protected:
    UnblockTheBall() : Hosted("Games/unblock_the_ball/UnblockTheBallSlidingPuzzle")
    {
        OpenPath();
        StartGame();
    }
    static GameManager& Manager() { return *GameManager::instance(); }
    static Board& Tiles() { return *Manager().CurrentGameLevelObj; }
    static Point At(Cell cell) { return Hand::PlaceOf(Tiles().Owner(), Tiles().PlaceOf(cell)); }
    static void Make(Move move)
    {
        move._from == move._to ? Hand::Tap(At(move._from)) : Hand::Drag(At(move._from), At(move._to), 0.1f);
        Run(0.15f);
    }
    static void Solve()
    {
        for (const Move& move : Manager().ChosenLevel()->_solution) {
            ASSERT_FALSE(Tiles().IsWayMade());
            Make(move);
        }
        ASSERT_TRUE(Tiles().IsWayMade()) << Manager().LevelKey(Manager().currentLevel);
        while (!UIManager::IsShowingUI<LevelCompletePopup>())
            Run(0.2f);
        Run(0.6f);
    }
    static void SolvePack(const std::string& name)
    {
        Touch("Level1");
        for (int level = 1; level <= 10; ++level) {
            Run(level == 1 || level == 9 ? 1 : 0.1f);
            if (level == 1 || level == 9)
                Look(name + std::to_string(level));
            ASSERT_NO_FATAL_FAILURE(Solve());
            Touch("Next");
            Run(0.5f);
        }
    }
};

TEST_F(UnblockTheBall, AllThreePacksAreSolvedAndTheSchoolHearsOfTheFirst)
{
    Run(1);
    Look("splash");
    Play();
    Look("levels");
    EXPECT_EQ(GameStore::GetInt("LP1_level-2", -1), 0);
    SolvePack("first");
    Touch("Packs");
    Run(0.2f);
    Look("packs");
    Touch("PackButton#2");
    SolvePack("second");
    Touch("Turning");
    SolvePack("turning");
    for (const std::string pack : {"LP_level_pack_1", "LP_level_pack_2", "RP_level_pack_1"}) {
        EXPECT_EQ(GameStore::GetInt(pack + "stars"), 30);
        EXPECT_EQ(GameStore::GetInt(pack + "completed"), 1);
    }
    EXPECT_FALSE(GameStore::Has("RP_level_pack_2"));
    LeaveByFinger();
    EXPECT_EQ(KeptOfGame()._coins, 30);
}

TEST_F(UnblockTheBall, OnlyLooseTilesSlideAndOnlyIntoAnEmptyNeighbour)
{
    Play();
    Touch("Level2");
    EXPECT_FALSE(Manager().CurrentGameLevelObj) << "locked";
    Touch("Level1");
    const Level& level = *Manager().ChosenLevel();
    const Move right = level._solution.front();
    for (const LaidTile& laid : level._tiles)
        for (int i = 0; i < level._columns * level._rows; ++i) {
            const Cell to{i % level._columns, i / level._columns};
            const Tile* tile = Tiles().TileAt(laid._cell);
            if (!laid._fixed && !Tiles().TileAt(to) &&
                std::abs(to._column - laid._cell._column) + std::abs(to._row - laid._cell._row) == 1)
                continue;
            Hand::Press(At(laid._cell));
            Hand::MoveTo(At(to));
            Hand::Release();
            EXPECT_EQ(tile->_laid._cell, laid._cell);
        }

    Make(right);
    Make({right._to, right._from}); // the ball rolls already
    EXPECT_TRUE(Tiles().TileAt(right._to));
    Run(2);
    Look("falling");
    Run(2);
    Touch("Restart");
    Run(0.5f);
    Solve();
    EXPECT_EQ(GameStore::GetInt("LP_level_pack_1stars"), 3) << "stars count once";
}

TEST_F(UnblockTheBall, AHintShowsTheWayUntilTheNextTouchAndHintsRunOut)
{
    BaseGameBehaviour::Running()->_difficultyLevel = BaseGameBehaviour::Difficulty::Hard;
    Play();
    EXPECT_EQ(Manager().TotalCollectStars, "RP_level_pack_1stars");
    Touch("Level1");
    GameStore::Set("Hints", 1);
    Touch("Hint-Button");
    Run(1);
    Look("hint");
    EXPECT_EQ(Tiles()._hint->Owner().GetAllBelow<Image>().size(), 5u);
    Touch("Hint-Button");
    Run(1);
    EXPECT_TRUE(Tiles()._hint->Owner().GetAllBelow<Image>().empty());
    EXPECT_EQ(GameStore::GetInt("Hints"), 0);
}

TEST_F(UnblockTheBall, ItsOwnDialogsAndLinksWork)
{
    Play();
    Object& own = Copy(*Pack("Own", R"({"Canvas": {},
        "unblock_the_ball.LevelCompletedDialog": {"star": "pictures/star", "stars": ["A", "B"]}, "children": [
        {"name": "A", "Image": {}}, {"name": "B", "Image": {}},
        {"name": "Sound", "Image": {}, "unblock_the_ball.SoundButton": {"soundButtonEnabled": "pictures/bell"}},
        {"name": "Dialogs", "unblock_the_ball.GenericDialog": {"dialogs": ["Ask", "Tell"]}, "children": [
            {"name": "Ask"}, {"name": "Tell", "children": [{"name": "Text", "Text": {}}]}]}]})"),
                       &Manager().Owner());
    const auto picture = [&](const char* name) { return own.Find<Image>(name)->_picture.ToText(); };
    own.Send("ShowStars", 2);
    Run(0.3f);
    EXPECT_NE(picture("A"), picture("B"));
    Run(0.3f);
    EXPECT_EQ(picture("A"), picture("B"));
    EXPECT_TRUE(picture("Sound").starts_with("pictures/bell"));
    Manager().soundEnabled = false;
    own.Find("Sound")->Send("LoadSoundButtonImage");
    EXPECT_EQ(picture("Sound"), "");
    own.Find<GenericDialog>("Dialogs")->SetActiveDialog("Tell", "7");
    EXPECT_FALSE(own.Find("Dialogs/Ask")->IsOn());
    EXPECT_EQ(own.Find<Text>("Dialogs/Tell/Text")->Written(), "7");
    own.Send("OpenNextLevel");
    EXPECT_EQ(Manager().currentLevel, 2);
    own.Send("OpenLevelSelection");
    EXPECT_FALSE(Manager().CurrentGameLevelObj);

    Servers servers = Servers::Current();
    servers._addresses["store"] = "https://school.test/store";
    servers._addresses["privacy policy"] = "https://school.test/privacy";
    Servers::Use(servers);
    std::string told;
    const uint32_t listening = Device::Did.Add(nullptr, [&](std::string_view what) { told += what; });
    Manager().RateUs();
    UIManager::GetUI<ParentalLockUI>()->_successAction();
    Manager().ShareIt();
    Manager().ShowPrivacyPolicy();
    UIManager::GetUI<ParentalLockUI>()->_successAction();
    EXPECT_TRUE(told.find("/store") != told.npos && told.find("/privacy") != told.npos) << told;
    Device::Did.Remove(listening);

    own.Destroy();
    Manager().LoadHomeScene();
    Run(1);
    EXPECT_TRUE(Reachable("Start"));
    Manager().Exit();
    WaitForPath();
    EXPECT_FALSE(IsInGame());
}
