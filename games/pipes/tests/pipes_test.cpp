#include "engine/net/http.h"
#include "engine/scene/data.h"
#include "games/host/testing/hosted.h"
#include "games/pipes/game_manager.h"
#include "games/pipes/menus/level_screens.h"
#include "shell/popups/parental_lock_ui.h"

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
            const int from = path.sourceIndex, to = path.destinationIndex;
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
    EXPECT_EQ(KeptOfGame()._level, 11);
    SitOnceMore();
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
    EXPECT_EQ(timer.starsCount, 2) << "a lost star doesn't come back";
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

TEST_F(Pipes, WithoutTheNetworkThereIsNoMoreTimeAndTheClockWaits)
{
    Begin(0);
    Run(2);
    Http::PretendOffline = true;
    Touch("MoreTime");
    Run(1);
    const int left = Garden()._timer->TimeLeft();
    Run(3);
    Look("no_network");
    Http::PretendOffline = false;
    Touch("Ok");
    EXPECT_EQ(Garden()._timer->TimeLeft(), left);
    EXPECT_EQ(Garden()._timer->incCount, 3);
    EXPECT_TRUE(Garden().IsRunning());
}

TEST_F(Pipes, LevelsAreAddedToAMissionAndRemoved)
{
    LevelsManager& mission = Make("Mission", &Game().Owner()).Add<LevelsManager>();
    EXPECT_EQ(mission.CreateNewLevel().cells.size(), 48u);
    mission.CreateNewLevel();
    for (const int index : {-1, 2, 0})
        mission.RemoveLevel(index);
    EXPECT_EQ(mission.levels.size(), 1u);
    mission.RemoveLevels();
    EXPECT_TRUE(mission.levels.empty() && mission.previousNumberOfRows == 8);
    EXPECT_TRUE(GetPipeSprite("None").ToText().empty());
    EXPECT_FALSE(GetPipeSprite(PipesManager::instance()->pipes[0].identifier).ToText().empty());
}

/// Tests menus that the game has, but never opens in the app. They are shown on top of the second level, and the first
/// seven levels are won.
class PipesMenus : public Pipes {
protected:
    PipesMenus()
    {
        for (int level = 1; level <= 7; ++level)
            Menu()._data->SaveCompletion(1, level, 2, 100);
        Begin(1);
        _screens = &Copy(*Packed("Games/pipes/menus/OwnScreens"), &Game().Owner());
        Run(0.5f);
    }
    static PipesMainMenu& Menu() { return PipesMainMenu::instance(); }
    static int Page() { return FirstInScene<ScrollSlider>()->currentGroupIndex; }
    static void Push(std::string_view button)
    {
        Touch(button);
        Run(0.6f);
    }

    Ref<Object> _screens;
};

TEST_F(PipesMenus, PagesTurnAndOnlyOpenLevelsAreChosen)
{
    Look("own_levels");
    EXPECT_EQ(Page(), 1) << "that of the last open level";
    Push("Level-9");
    Look("own_locked");
    Push("LockedDialog/Panel/Close");
    Push("Level-8");
    _screens->Send("GameBackButtonEvent");
    EXPECT_EQ(Menu().selectedLevel, 7);

    const Point middle = Hand::Middle(*_screens->Find("Pages"));
    Hand::Stroke({middle, middle + Point{200, 0}}, 200);
    EXPECT_EQ(Page(), 1) << "too slow and too short";
    Hand::Stroke({middle, middle + Point{200, 0}}, 3000);
    EXPECT_EQ(Page(), 0);
    Hand::PressKey(Key::Left);
    EXPECT_EQ(Page(), 1) << "round to the last one";
    Push("Pointer-1");
    EXPECT_EQ(Page(), 0);
    Push("NextPage");
    Push("Mission2");
    EXPECT_EQ(Menu().selectedMission, 2);
    EXPECT_EQ(Page(), 0);
}

TEST_F(PipesMenus, DialogsAskBeforeResettingAndLeaving)
{
    Push("Reset");
    Hand::PressKey(Key::Escape);
    EXPECT_EQ(Menu()._data->FindMissionDataById(1).StarsCount(), 14);
    Push("Reset");
    Push("YesButton");
    EXPECT_EQ(Menu()._data->FindMissionDataById(1).StarsCount(), 0);
    _screens->Send("OpenLink", "https://school.test/about");
    EXPECT_TRUE(UIManager::IsShowingUI<ParentalLockUI>());
    UIManager::DestroyUI<ParentalLockUI>();
    Hand::PressKey(Key::Escape);
    Push("YesButton");
    WaitForPath();
    EXPECT_FALSE(IsInGame());
}

TEST_F(PipesMenus, TheWinDialogCountsUpLightsItsStarsAndLeadsOn)
{
    WinDialog& dialog = *_screens->Find<WinDialog>("WinDialog");
    dialog.Show();
    dialog.SetLevelTitle("2");
    dialog.SetBestScore(std::nullopt);
    dialog.Start(dialog.CountUp(19, 2, 4));
    dialog.Start(dialog.FadeStars(2));
    Run(1.6f);
    Look("own_win");
    EXPECT_EQ(dialog.FinalScore, 40);
    EXPECT_TRUE(dialog.Find("Panel/Stars/Star2/Full")->IsOn() && !dialog.Find("Panel/Stars/Star3/Full")->IsOn());
    *CURRENT_LEVEL = 2;
    Push("YesButton");
    AwaitTheClock();
    EXPECT_EQ(Menu().selectedLevel, 3);
}

TEST_F(PipesMenus, ItsSmallPartsChooseMakeAndKeep)
{
    Object& parts = Copy(*Pack("Parts", R"({"pipes.SingletonManager": {"values": [
        {"use": "Games/pipes/menus/Pointer", "name": "Logo"}, {"use": "Games/pipes/menus/Pointer", "name": "New"}]}})"),
                         &Game().Owner());
    EXPECT_TRUE(parts.Find("New") && !parts.Find("Logo"));
    Touch("Logo");
    EXPECT_EQ(_screens->Find("Logo")->ChildCount(), 1u) << "its stars";
    _screens->Send("SetMusicValue", 0.25f);
    EXPECT_EQ(GameStore::GetFloat("MusicAudioSourceMute"), 0.25f);

    *CURRENT_LEVEL = 4;
    _screens->Get<selectLevel>()->SwitchOn(true);
    Run(2.2f);
    EXPECT_EQ(Menu().selectedLevel, 5);
    EXPECT_GT(_screens->Find("Logo")->Angles()._z, 20);
}
