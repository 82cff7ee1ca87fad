#include "engine/scene/data.h"
#include "engine/scene/screen.h"
#include "games/follow_mum/character_scroller.h"
#include "games/follow_mum/game_manager.h"
#include "games/follow_mum/scenery.h"
#include "games/follow_mum/ui_manager.h"
#include "games/host/testing/endless.h"
#include "games/host/testing/hosted.h"
#include "games/kit/score_manager.h"

namespace follow_mum {

class FollowMum : public Hosted {
protected:
    FollowMum() : Hosted("Games/follow_mum/FollowMum") {}
    void Begin(bool knowsIt = true)
    {
        OpenPath();
        AllowMinutes(30);
        OpenStore();
        GameStore::Set("fmTutorial", knowsIt ? 1 : 0);
        StartGame();
        Look("splash");
        Play();
        WaitForMum();
    }
    static GameSessionController& Session() { return *GameManager::Instance->gameSession; }
    static size_t Young() { return Session().flock->Followers().size(); }
    static int Score() { return GameKit::ScoreManager::instance()->Score(); }
    static Cell RightStep() { return Session().leader->GetNextPosition() - Session().flock->Position(); }
    static Cell WrongStep()
    {
        for (const Cell step : {Left, Right, Up, Down}) {
            const Cell to = Session().flock->Position() + step;
            if (Session().leader->envManager->IsWalkableCeil(to) && !Session().leader->IsPositionOnRecentPath(to) &&
                std::ranges::count(Session().flock->Cells(), to) == 0)
                return step;
        }
        return RightStep();
    }
    static void WaitForMum()
    {
        for (int i = 0; i < 100 && !Session().flock->allowToMove && !Session().IsSessionOver(); ++i)
            Run(0.1f);
    }
    static void Swipe(Cell step)
    {
        const Point from = Screen::Size() / 2;
        Hand::Drag(from, from + Point{float(step._x), float(step._y)} * 300, 0.1f);
        Run(0.2f);
        WaitForMum();
    }
};

TEST_F(FollowMum, CareKeepsAllTheYoungMistakesCostThemAndTheSchoolHasTheTurns)
{
    Begin(false);
    Swipe(WrongStep());
    Look("tutorial");
    EXPECT_EQ(Young(), 4u) << "in the first steps a wrong hop is refused";
    EXPECT_TRUE(FindObject("Warning"));
    GameManager::Instance->coinFrequency = 0.5f;
    while (Score() < 21 && Young() == 4)
        Swipe(RightStep());
    Look("play");
    ASSERT_EQ(Young(), 4u);
    EXPECT_EQ(Session().PlayerUnlockedMaxStep(), 8);
    EXPECT_GT(CoinManager::instance()->Coins(), 5);
    EXPECT_EQ(GameStore::GetInt("fmTutorial"), 1);
    EXPECT_EQ(GameStore::GetInt("fmHighscore"), 21);

    for (int i = 0; i < 30 && Young() > 0; ++i)
        Swipe(WrongStep());
    Run(1);
    ASSERT_TRUE(::UIManager::IsShowingUI<HighScorePopup>());
    const int turns = Score();
    LeaveByFinger();
    EXPECT_EQ(KeptOfGame()._coins, turns);
}

TEST_F(FollowMum, AChildWhoLeavesWithoutFailingKeepsItsCoinsToo)
{
    Begin();
    while (Score() < 4)
        Swipe(RightStep());
    LeaveByFinger();
    EXPECT_EQ(KeptOfGame()._coins, 4);
}

TEST_F(FollowMum, ATapRepeatsTheLastHopAndTheLineNeverStepsOnItself)
{
    Begin();
    const Cell start = Session().flock->Position();
    Swipe(Down);
    Hand::Hold(Screen::Size() / 2, 0.2f);
    EXPECT_EQ(Session().flock->Position(), start);
    Hand::Tap(Screen::Size() / 2);
    Run(0.3f);
    EXPECT_EQ(Session().flock->Cells(), (std::vector{start + Up, start, start + Down, start + Down * 2}));
}

TEST_F(FollowMum, TheGroundTurnsAndAlwaysLeadsOnWithoutPilingUp)
{
    Begin();
    LeaderController& mum = *Session().leader;
    EnvironmentManager& grid = *mum.envManager;
    mum.directionChangeRate = 0.8f;
    mum.occupied.clear();
    std::vector<Cell> way{{3, 4}, {3, 5}};
    int turns = 0;
    while (grid.GeneratedChunks.size() < 150) {
        const std::vector<Cell> route = mum.GetJumpRoute(way.end()[-2], way.back(), 25);
        ASSERT_EQ(route.size(), 26u);
        way.assign(route.begin(), route.begin() + 15);
        if (const int index = grid.GetChunkIndex(way.back()); index + 1 == int(grid.GeneratedChunks.size())) {
            grid.GenerateNextChunk();
            grid.DisableChunks(index - 2);
            turns += grid.GeneratedChunks.back().ForwardVector != grid.GetUpDir(way.back());
        }
    }
    EXPECT_GT(turns, 40);
    EXPECT_LE(All<EnvironmentChunkVisualController>().Count(), 4u);
    EXPECT_TRUE(mum.GetJumpRoute(way.end()[-2], way.back(), 500).empty()) << "a hopeless search gives up";
}

TEST_F(FollowMum, TheGiftBuysAnotherFamilyOnTheCarousel)
{
    Begin();
    const auto next = [] {
        Hand::Drag(Screen::Size() / 2, Screen::Size() / 2 - Point{650, 0});
        Run(0.5f);
    };
    Touch("Families");
    Run(0.2f);
    next();
    Look("carousel");
    EXPECT_TRUE(Reachable("Locked"));
    Touch("Close");
    Touch("Gift");
    Run(5);
    Look("gift");
    Run(3);
    Touch("Reward/Close");
    EXPECT_FALSE(Reachable("Gift"));
    const int coins = CoinManager::instance()->Coins();
    Touch("Families");
    Run(0.1f);
    Touch("Unlock");
    Run(0.1f);
    EXPECT_EQ(CoinManager::instance()->Coins(), coins - 20);
    EXPECT_EQ(GameStore::GetInt("HEN"), 1);
    EXPECT_EQ(CharacterManager::instance()->CurrentCharacterIndex(), 0) << "bought is not chosen";
    Touch("Select");
    WaitForMum();
    EXPECT_EQ(Session().leader->Get<Character>()->price, 20);
    Session().Start(Session().AutoInput());
    Run(5);
    EXPECT_GT(Score(), 2) << "the new family plays";

    FirstInScene<CharacterScroller>(Hidden::Too)->scrollerStyle = ScrollerStyle::Circle;
    Touch("Families");
    for (int i = 0; i < 3; ++i)
        next();
    EXPECT_TRUE(Reachable("Select")) << "a circle comes round to the first";
    GameStore::Set(CharacterManager::CURRENT_CHARACTER_KEY, 99);
    EXPECT_EQ(CharacterManager::instance()->CurrentCharacterIndex(), 3);
}

TEST_F(FollowMum, AChildWhoCopiesTheHandSeesTheNextFamilyAndComesBackFromOneItCantAfford)
{
    Begin();
    Touch("Families");
    const auto copies = [] {
        const Object& hand = *FindObject("Buttons/Swipe/Hand");
        const auto presses = [&hand] { return hand.Find("Ring")->Scale()._x > 0.5f; };
        for (const bool until : {false, true})
            while (presses() != until)
                Run(0.02f);
        Hand::Press(Hand::Middle(hand));
        while (presses())
            Hand::MoveTo(Hand::Middle(hand));
        Hand::Release();
        Run(0.5f);
    };
    copies();
    EXPECT_TRUE(Reachable("Locked"));
    copies();
    EXPECT_TRUE(Reachable("Select"));
    EXPECT_FALSE(FindObject("Buttons/Swipe")) << "it would lead there and back for ever";
    Run(12);
    EXPECT_TRUE(FindObject("OnButton"));
}

TEST_F(FollowMum, PartsThatNoButtonOpensWorkToo)
{
    Begin();
    UIManager& screens = *FirstInScene<UIManager>();
    screens.Reset();
    screens.ShowStartUI();
    EXPECT_TRUE(Reachable("Begin"));
    screens.ShowGameUI();
    EXPECT_FALSE(Reachable("Families"));
    screens.ShowGameOverUI();
    EXPECT_TRUE(Reachable("Again"));
    screens.ShowSettingsUI();
    Touch("SoundOn");
    EXPECT_EQ(GameStore::GetInt("SoundPreference", 1), 0);
    Touch("MusicOn");
    EXPECT_TRUE(Reachable("MusicOff"));
    screens.ButtonClickSound();
    screens.HideSettingsUI();
    EXPECT_FALSE(Reachable("MusicOff"));
    screens.ShowShareUI();
    EXPECT_TRUE(FindObject("NoPicture"));
    EXPECT_EQ(screens.Get<ScreenshotSharer>()->ShareText(7), "Awesome! I've just scored 7 in Follow Mum! #FollowMum");

    Touch("Share/Close");
    auto& sharer = *screens.Get<ScreenshotSharer>();
    sharer.Start(sharer.Capture());
    Run(0.1f);
    sharer.disableSharing = true;
    screens.ShowShareUI();
    EXPECT_FALSE(FindObject("NoPicture"));

    Pool bushes(Packed("Games/follow_mum/made/Bush"));
    EnvironmentCell cell;
    cell._pieces.emplace_back()._pool = &bushes;
    cell.SetParentOffset({1, 0, 2});
    cell.SetActive(true);
    EXPECT_EQ(cell._pieces[0]._object->Position()._z, 2);
    cell.SetActive(false);
    EXPECT_EQ(bushes.Waiting(), 1u);

    screens.RestartGame();
    screens.EndGame();
    Run(0.1f);
    EXPECT_TRUE(::UIManager::IsShowingUI<HighScorePopup>());
    GameManager::Instance->PrepareGame();
    EXPECT_EQ(GameManager::Instance->State(), GameState::Prepare);
}

TEST_F(FollowMum, DISABLED_TenMinutesLeadOnAndPileNothingUp)
{
    Begin();
    Endless::Seed();
    GameManager::Instance->CreateNewCharacter(); // new ground
    WaitForMum();
    Endless::PlayTenMinutes(Game().Owner(), [] {
        Swipe(RightStep());
        return Young() == 4 && !Session().IsSessionOver();
    });
}

}
