#include "engine/draw/camera.h"
#include "engine/scene/data.h"
#include "games/host/testing/hosted.h"
#include "games/treasure_miner/manage.h"

using namespace treasure_miner;

class TreasureMiner : public Hosted {
protected:
    explicit TreasureMiner(std::string_view bundle = "Games/treasure_miner/TreasureMiner") : Hosted(bundle)
    {
        OpenPath();
        StartGame();
        Play();
    }
    static Manage& Miner() { return *Manage::instance(); }
    static Mine& Tunnels() { return *Miner().Output2; }
    static void Tap(const Home& tile) { Hand::Tap(Hand::Middle(tile.Owner())); }
    static void Choose(std::string_view level)
    {
        Touch(level);
        Run(2.1f);
    }

    static std::vector<Home*> WronglyTurned()
    {
        const std::vector<std::string>& rows = Miner().CurrentLevelsPack()[size_t(Miner().Level)]._solved;
        std::vector<Home*> tiles;
        for (size_t row = 0; row < rows.size(); ++row)
            for (size_t column = 0; column < rows[row].size(); ++column)
                if (Home* tile = Tunnels().At(row, column); tile && !tile->LiesAs(rows[row][column]))
                    tiles.push_back(tile);
        return tiles;
    }
    static void Watch(float seconds)
    {
        for (; seconds > 0; seconds -= 0.1f) {
            Run(0.1f);
            EXPECT_TRUE(!Tunnels().IsWon() || Manage::Lock() > Miner().Level) << "the child may leave at once";
        }
    }
    static void Solve()
    {
        Run(0.5f);
        ASSERT_FALSE(Tunnels().IsWon());
        for (int round = 0; round < 4; ++round) {
            for (const Home* tile : WronglyTurned())
                Tap(*tile);
            Watch(0.5f);
            if (round == 1)
                Look("mine" + std::to_string(Miner().Level));
        }
        for (int i = 0; i < 20 && Time::Scale > 0; ++i)
            Watch(0.3f);
        ASSERT_TRUE(Tunnels().IsWon()) << "level " << Miner().Level;
        Run(0.6f);
    }
};

TEST_F(TreasureMiner, TheFirstPackIsDugThroughAndTheSchoolHearsOfIt)
{
    Look("mine_levels");
    Touch("Level2");
    EXPECT_TRUE(Reachable("Level1")) << "the second is locked";
    Choose("Level1");
    Look("mine_first");
    for (int level = 0; level < 10; ++level) {
        Solve();
        Touch("Next");
    }
    Run(0.5f);
    Choose("Level1");
    Solve();
    EXPECT_EQ(Manage::Lock(), 10) << "an early level takes nothing away";
    LeaveByFinger();
    EXPECT_EQ(KeptOfGame()._coins, 900);
}

TEST_F(TreasureMiner, TheOtherPacksCanBeSolvedHoweverTheyAreShuffled)
{
    Choose("Level1");
    for (const auto difficulty : {BaseGameBehaviour::Difficulty::Medium, BaseGameBehaviour::Difficulty::Hard})
        for (int level = 0; level < 10; ++level) {
            BaseGameBehaviour::Running()->_difficultyLevel = difficulty;
            Miner().Level = level;
            Miner().Startgame();
            Run(0.5f);
            for (int round = 0; round < 3; ++round)
                for (Home* tile : WronglyTurned())
                    tile->R = (tile->R + 1) % 4;
            Tunnels().CountTurn();
            EXPECT_TRUE(Tunnels().IsWon()) << level;
        }
    Look("mine_hardest");
}

class HarderTreasureMiner : public TreasureMiner {
protected:
    HarderTreasureMiner() : TreasureMiner("Games/treasure_miner/made/Medium") {}
};

TEST_F(HarderTreasureMiner, HasTheNextPackInABundleOfItsOwn)
{
    Choose("Level1");
    EXPECT_EQ(BaseGameBehaviour::Running()->_difficultyLevel, BaseGameBehaviour::Difficulty::Medium);
    for (int level = 0; level < 10; ++level) {
        Solve();
        Touch("Next");
    }
    LeaveByFinger();
    EXPECT_EQ(KeptOfGame()._coins, 900);
}

TEST_F(HarderTreasureMiner, AChildWhoStopsIsShownPieceAfterPieceUntilTheGoldIsFound)
{
    GameStore::Set("TreasureLock", 3); // three levels are won already, so the fourth is open
    Miner().ShowLevels();
    Choose("Level4");
    Run(1);
    for (int seconds = 0; !Tunnels().IsWon(); ++seconds) {
        ASSERT_LT(seconds, 600);
        Run(1);
        if (const Object* hand = FindObject("Hud/Help"))
            Hand::Tap(Hand::Middle(*hand));
    }
}

TEST_F(TreasureMiner, ATurnDarkensAllAndTheLightComesBackPieceByPiece)
{
    Choose("Level1");
    const Home &entrance = *Tunnels().At(0, 4), &first = *Tunnels().At(0, 3), &gap = *Tunnels().At(0, 2);
    EXPECT_TRUE(first.Ready && !gap.Ready);
    for (const Home* tile : {&entrance, &gap, &gap})
        Tap(*tile);
    EXPECT_EQ(Miner().Move(), 1);
    EXPECT_FALSE(first.Ready);
    for (int i = 0; i < 50 && !first.Ready; ++i)
        Run(0.02f);
    EXPECT_FALSE(gap.Ready);
    Run(0.3f);
    EXPECT_TRUE(Tunnels().IsWon());
    Tap(gap);
    EXPECT_EQ(Miner().Move(), 1);
}

TEST_F(TreasureMiner, ASlowSecondTapDoesntCloseTheWayAgain)
{
    Choose("Level1");
    const Home& last = *Tunnels().At(0, 2);
    Tap(last);
    Run(0.32f);
    EXPECT_FALSE(Tunnels().At(0, 1)->Ready) << "the light is still on its way";
    Tap(last);
    Run(2);
    EXPECT_TRUE(Reachable("Next"));
    EXPECT_EQ(Miner().Move(), 1);
}

TEST_F(TreasureMiner, ItsOwnBoardShowsTheStarsThatTheMovesEarn)
{
    Choose("Level1");
    Tunnels().Move = 21;
    Object& board = Copy(*Pack("Board", R"({"treasure_miner.Pos": {"A": 1},
        "treasure_miner.MovesScore": {"Score": "Moves", "Mylevel": "Title"},
        "treasure_miner.Stars": [{"Number": 2, "Light": "Glow", "Lightstar": "Second", "Audio": "sounds/star"},
                                 {"Number": 3, "Light": "Glow", "Lightstar": "Third"}],
        "children": [{"name": "Glow"}, {"name": "Second", "hidden": true}, {"name": "Third", "hidden": true},
            {"use": "Kit/Title", "name": "Moves"}, {"use": "Kit/Title", "name": "Title"},
            {"name": "Play", "place": [9, 0], "treasure_miner.Buttons": {"Target": "Glow"}}]})"),
                         &Miner().Owner());
    Run(2);
    EXPECT_NEAR(board.Position()._y, 5, 0.01f);
    EXPECT_TRUE(board.Find("Second")->IsShown() && !board.Find("Third")->IsShown());
    EXPECT_TRUE(board.Find<Text>("Moves")->Written().ends_with("21"));
    EXPECT_LT(board.Find("Play")->Position()._x, 0.1f);
    GameStore::Set("TreasureLock", 4);
    board.Find("Play")->Send("PlayNewest");
    EXPECT_EQ(Miner().Level, 4);
}

TEST_F(TreasureMiner, ItsOwnMenusLeadBackAndOutAndCutThePicture)
{
    Miner().LoadGameplay(9);
    Run(2.1f);
    Object& menu = Copy(*Pack("Menu", R"({"children": [{"name": "End", "hidden": true},
        {"name": "Next", "treasure_miner.Buttons": {"Endtext": "End"}},
        {"name": "Eye", "Camera": {}, "treasure_miner.AreaFit": {"mainAreaWidth": 9, "snap": [1, 1]}}]})"),
                        &Miner().Owner());
    Miner().loadmenu();
    Run(3.2f);
    EXPECT_TRUE(menu.Find("End")->IsOn() && !menu.Find("Next")->IsOn()) << "no level follows";
    EXPECT_NEAR(menu.Find<Camera>("Eye")->Aspect(), 1, 0.01f);
    menu.Find("Eye")->Destroy();
    EXPECT_TRUE(Reachable("Level1"));
    Miner().ShowSplash();
    Run(1);
    EXPECT_TRUE(Reachable("Start"));
    menu.Find("Next")->Send("Quit");
    WaitForPath();
    EXPECT_FALSE(IsInGame());
}
