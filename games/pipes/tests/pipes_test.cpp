#include "engine/scene/data.h"
#include "games/host/testing/hosted.h"
#include "games/pipes/game_manager.h"

using namespace pipes;
using namespace GridUtil;

class Pipes : public Hosted {
protected:
    Pipes() : Hosted("Games/pipes/PipesFloodPuzzle")
    {
        OpenPath();
        StartGame();
    }
    static GameManager& Garden() { return *FirstInScene<GameManager>(); }
    static void AwaitTheClock()
    {
        for (int tries = 0; tries < 80 && !(FirstInScene<GameManager>() && Garden().IsRunning()); ++tries)
            Run(0.1f);
    }
    void Begin(int level)
    {
        *CURRENT_LEVEL = level;
        Play();
        AwaitTheClock();
    }
    static void Solve()
    {
        const Level& level = Garden().CurrentLevel();
        for (size_t index = 0; index < level.cells.size(); ++index) {
            const GridCell& cell = *Garden()._board->gridCells[index];
            const PipesManager::Pipe* right = GetPipeByIdentifier(level.cells[index].solution);
            for (int taps = 0; right && taps < 3 && cell.pipe != right->openings; ++taps)
                Hand::Tap(Hand::Middle(cell.Owner()));
            if (index == 28)
                Look("level" + std::to_string(*CURRENT_LEVEL));
        }
        Run(7);
    }
    static bool Flows(const Level& level, std::string Level::Cell::* pieces)
    {
        GridCells cells;
        for (const Level::Cell& cell : level.cells) {
            const PipesManager::Pipe* pipe = GetPipeByIdentifier(cell.*pieces);
            cells.push_back(pipe ? std::optional(pipe->openings) : std::nullopt);
        }
        return std::ranges::all_of(level.paths, [&](Level::Path path) {
            const auto [from, to] = path;
            return !GetGridPath(FindPath(cells, from, to, 6, 8, false), from, to).empty();
        });
    }
};

TEST(Water, NeedsFacingOpeningsStaysInItsRowAndFillsSideBranches)
{
    const Openings all{true, true, true, true}, across{true, false, true, false};
    const GridCells cells{all, across, all, /**/ all, std::nullopt, across};
    EXPECT_EQ(GetGridPath(FindPath(cells, 0, 2, 2, 3, false), 0, 2), (std::vector{0, 1, 2}));
    EXPECT_EQ(FindPath(cells, 0, 1, 2, 3, true), (HashPath{{1, 0}, {2, 1}, {3, 0}}));
    EXPECT_FALSE(FindPath(cells, 0, 1, 2, 3, false).contains(2));
    EXPECT_TRUE(FindPath(cells, 0, 6, 2, 3, true).empty());
}

TEST_F(Pipes, EveryLevelHasASolutionAndNoneBeginsSolved)
{
    for (const char* mission : {"1", "2", "3"})
        for (const Level& level : Packed<LevelsManager>(std::string("Games/pipes/made/Mission") + mission)->levels) {
            EXPECT_TRUE(Flows(level, &Level::Cell::solution));
            EXPECT_FALSE(Flows(level, &Level::Cell::pipeIdentifier));
        }
}

TEST_F(Pipes, LevelsAreWonAgainAndOnAndTheSchoolHearsOfIt)
{
    Look("splash");
    Begin(0);
    Solve();
    EXPECT_EQ(GameStore::GetInt("Mission1_Level1_starsNumber"), 3);
    EXPECT_EQ(GameStore::GetInt("Mission1_Level2_isLocked", 1), 0);
    Touch("Restart");
    Run(1.5f);
    AwaitTheClock();
    EXPECT_EQ(*CURRENT_LEVEL, 0);
    Solve();
    *CURRENT_LEVEL = 10;
    Touch("Next");
    Run(1.5f);
    AwaitTheClock();
    Solve();
    EXPECT_FALSE(Reachable("Next"));
    LeaveByFinger();
    EXPECT_GT(KeptOfGame()._coins, 300);
}

TEST_F(Pipes, TimeCostsStarsCanBeExtendedAndRunsOut)
{
    Begin(5);
    Timer& timer = *Garden()._timer;
    Run(50);
    EXPECT_EQ(timer.starsCount, 2);
    Touch("Pause");
    const int left = timer.TimeLeft();
    Run(2);
    EXPECT_EQ(timer.TimeLeft(), left);
    Touch("Resume");
    for (int press = 0; press < 4; ++press) {
        Run(2);
        Touch("MoreTime");
        Run(0.5f);
    }
    EXPECT_GT(timer.TimeLeft(), 170);
    Look("more_time");
    Touch("YesButton");
    EXPECT_EQ(timer.incCount, 3);
    Run(183);
    EXPECT_TRUE(UIManager::IsShowingUI<GameOverPopup>());
}

TEST_F(Pipes, EveryStoreKeepsResultsAndForgetsAMissionThatChanged)
{
    DataManager& data = *PipesMainMenu::instance()._data;
    for (const auto method : {SerilizationMethod::PLAYER_PREFS, SerilizationMethod::BINARY, SerilizationMethod::XML}) {
        data.serilizationMethod = method;
        data.InitGameData({2, 2});
        data.SaveCompletion(1, 1, 3, 300);
        data.SaveCompletion(1, 1, 1, 20);
        data.InitGameData({2, 2});
        EXPECT_EQ(data.FindMissionDataById(1).StarsCount(), 1);
        EXPECT_EQ(data.FindMissionDataById(1).levelsData[0].bestScore, 300);
        method == SerilizationMethod::PLAYER_PREFS ? data.ResetGameData() : void();
        data.InitGameData({3, 2});
        EXPECT_EQ(data.FindMissionDataById(1).StarsCount(), 0);
    }
}

TEST_F(Pipes, ItsOwnScreensChooseAMission)
{
    Copy(*Packed("Games/pipes/OwnScreens"), &Game().Owner());
    Run(0.5f);
    Touch("Mission2");
    EXPECT_EQ(PipesMainMenu::instance().selectedMission, 2);
}
