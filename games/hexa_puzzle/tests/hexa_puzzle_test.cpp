#include "engine/device/device.h"
#include "engine/scene/app.h"
#include "engine/scene/data.h"
#include "games/hexa_puzzle/game_play_ui.h"
#include "games/hexa_puzzle/localization.h"
#include "games/hexa_puzzle/profile.h"
#include "games/hexa_puzzle/session_manager.h"
#include "games/hexa_puzzle/themes.h"
#include "games/hexa_puzzle/ui_controller.h"
#include "games/host/testing/hosted.h"
#include "shell/popups/parental_lock_ui.h"
#include <cmath>

namespace hexa_puzzle {

class HexaPuzzle : public Hosted {
protected:
    HexaPuzzle() : Hosted("Games/hexa_puzzle/HexaPuzzle")
    {
        Time::SetUtc(std::floor(_date / SecondsInADay) * SecondsInADay + SecondsInADay / 2);
        Random::Seed(3);
        OpenPath();
        StartGame();
    }
    ~HexaPuzzle() override { Time::SetUtc(_date); }

    static GamePlayUI& Round() { return *FirstInScene<GamePlayUI>(); }
    static BlockShapesController& Tray() { return *FirstInScene<BlockShapesController>(); }
    static GamePlay& Comb() { return *Tray()._board; }
    static std::string_view OnTop() { return UIController::Instance().Peek().Text(); }
    static void Push(std::string_view button)
    {
        Touch(button);
        Run(0.5f);
    }

    /// Begins as a child who knows the game and has had today's gems.
    void Begin(GameMode mode = GameMode::Timed)
    {
        GameStore::Set("tutorialShown", 1);
        StoreNow("lastRewardCollectionDate");
        Play();
        if (mode != GameMode::Timed) {
            Push("Pause");
            Push("Home");
            Push(EnumName(mode));
        }
        Run(1);
    }
    /// Starts anew from a saved game with these cells filled and these shapes.
    static void Arrange(Function<bool(const Block&)> isFilled, std::vector<ShapeInfo> shapes,
                        std::vector<BombInfo> bombs = {})
    {
        ProgressData progress;
        for (Block* cell : Comb().allCells)
            cell->PlaceBlock(isFilled(*cell) ? "b3" : Block::defaultSpriteTag);
        progress.RecordBoard(Comb());
        progress.currentShapesInfo = std::move(shapes);
        progress.allBombInfo = std::move(bombs);
        progress.remainingTimer = 42;
        GameProgressTracker::SaveProgress(Round().currentGameMode, progress);
        Round().StartGamePlay(Round().currentGameMode);
        Run(0.9f);
    }
    static Point MiddleFor(const BlockShape& shape, const Block& first)
    {
        return first.Owner().Anchored() - shape.BlocksAt({}).front();
    }
    static void Carry(size_t container, const Block& first)
    {
        const BlockShape& shape = *Tray().ShapeIn(container);
        const Point goal = Hand::PlaceOf(Comb().Owner(), MiddleFor(shape, first));
        Hand::Press(Hand::Middle(shape.Owner()));
        Hand::MoveTo(goal + Point{20, -20 - Tray()._settings->shapeDragPositionOffset}, 0.05f);
    }
    static void Lay(size_t container, size_t row, size_t column)
    {
        Carry(container, *Comb().allRows[row][column]);
        Hand::Release();
    }
    /// Places a shape where the lines through it get fullest.
    static void LayWithCare()
    {
        std::tuple<float, size_t, Block*> best{-1, 0, nullptr};
        for (size_t i = 0; i < 3; ++i)
            for (Block* first : Tray().ShapeIn(i) ? Comb().EmptyCells() : Line()) {
                const Line cells =
                    Comb().CellsUnder(Tray().ShapeIn(i)->BlocksAt(MiddleFor(*Tray().ShapeIn(i), *first)));
                float worth = 10 * float(Comb().LinesCompletedBy(cells).size());
                for (const Block* cell : cells)
                    for (const Line& line : {Comb().allRows[cell->RowId], Comb().columnsL[cell->ColumnIdL],
                                             Comb().columnsR[cell->ColumnIdR]})
                        worth += 1 / float(std::ranges::count_if(line, &Block::isAvailable));
                if (!cells.empty() && worth > std::get<0>(best))
                    best = {worth, i, first};
            }
        if (const auto [worth, container, first] = best; first) {
            Carry(container, *first);
            Hand::Release();
        }
        Run(1);
    }

    const double _date = Time::Utc();
};

TEST_F(HexaPuzzle, AGiftAndTheTutorialComeFirstAndCareEarnsTime)
{
    Run(1);
    Look("splash");
    Play();
    Run(1.9f);
    Look("daily");
    Push("Close");
    EXPECT_EQ(CurrencyManager::Balance(), 50);
    Look("tutorial");
    EXPECT_EQ(Comb().allCells.size(), 37u);
    // These three shapes fill the marked diagonal. Lay() gets the cell for a shape's first
    // block. Here, that is the lowest block.
    Lay(0, 2, 3);
    Lay(1, 5, 1);
    Lay(2, 6, 0);
    Run(2.2f);
    Lay(0, 3, 0);
    Look("tutorial2");
    Lay(1, 3, 4);
    Lay(2, 3, 6);
    Run(1.6f);
    Look("learned");
    Push("Continue");
    Run(0.5f);

    ASSERT_EQ(Round().currentGameMode, GameMode::Timed);
    for (int move = 0; move < 30; ++move) {
        LayWithCare();
        if (move == 7)
            Look("play");
    }
    EXPECT_FALSE(Round().currentGameOverReason);
    EXPECT_GT(Round().GetRemainingTimer(), 100);
    const int score = Round().scoreManager->Score;
    Round().timeModeProgresssBar->SetTimer(4);
    Push("Pause");
    Run(6);
    EXPECT_EQ(Round().currentGameOverReason, GameOverReason::TIME_OVER);
    EXPECT_FALSE(GameStore::Has("gameProgress_Timed"));
    Look("over");
    LeaveByFinger();
    EXPECT_EQ(KeptOfGame()._coins, score);
    SitOnceMore();
}

TEST_F(HexaPuzzle, ACellInThreeLinesClearsThemAllAfterAPreview)
{
    Begin();
    EXPECT_EQ(Comb().allCells.size(), 61u);
    Arrange([](const Block& cell) { return (cell.RowId == 4) + (cell.ColumnIdL == 4) + (cell.ColumnIdR == 4) == 1; },
            {{false, "Three"}, {false, "Single"}});
    Lay(0, 4, 3);
    EXPECT_EQ(Round().scoreManager->Score, 0) << "there is no room";
    Run(0.3f);

    Carry(1, *Comb().allRows[4][4]);
    Look("preview");
    const auto looks = [](const Block* cell) { return cell->Find<Image>("Image")->_picture.ToText(); };
    EXPECT_EQ(looks(Comb().allRows[0][0]), ThemePicture("b1").ToText()) << "whole lines take the shape's colour";
    Hand::MoveTo(Hand::Middle(Tray().Owner()));
    EXPECT_FALSE(Comb().allRows[4][4]->Find("Image")->IsShown());
    EXPECT_EQ(looks(Comb().allRows[0][0]), ThemePicture("b3").ToText());
    Hand::Release();
    Run(0.3f);

    const int seconds = Round().GetRemainingTimer();
    Lay(1, 4, 4);
    EXPECT_EQ(Round().scoreManager->Score, 1 + 3 * (10 + 2 * 5));
    EXPECT_NEAR(Round().GetRemainingTimer(), seconds + 24, 1);
    EXPECT_EQ(Comb().EmptyCells().size(), 61u);
}

TEST_F(HexaPuzzle, ShapesThatFitNowhereAreDimmedAndEndTheGame)
{
    Begin(GameMode::Classic);
    Arrange([](const Block& cell) { return (cell.ColumnIdL + cell.RowId) % 3 != 0; },
            {{false, "Pair"}, {false, "Single"}});
    EXPECT_EQ(Tray().ShapeIn(0)->Get<CanvasGroup>()->_opacity, 0.5f);
    EXPECT_EQ(Tray().ShapeIn(1)->Get<CanvasGroup>()->_opacity, 1);
    Lay(1, 4, 2);
    Run(3);
    EXPECT_EQ(Round().currentGameOverReason, GameOverReason::GRID_FILLED);
    Touch("Restart");
    Run(1);
    EXPECT_EQ(Round().currentGameMode, GameMode::Classic) << "the same again";
}

TEST_F(HexaPuzzle, BombsComeAreClearedWithTheirLineAndEndTheGameOnce)
{
    Begin(GameMode::Blast);
    for (int move = 0; move < 6; ++move)
        LayWithCare();
    EXPECT_EQ(All<Bomb>().Count(), 1u);
    Look("bomb");
    Arrange([](const Block& cell) { return cell.RowId == 0 && cell.ColumnId > 1; },
            {{false, "Single"}, {false, "Single"}}, {{0, 0, 1}, {4, 4, 2}, {5, 5, 2}});
    Lay(0, 0, 1);
    EXPECT_FALSE(Round().currentGameOverReason);
    Lay(1, 8, 0);
    Run(3);
    EXPECT_EQ(Round().currentGameOverReason, GameOverReason::BOMB_BLAST);
    EXPECT_EQ(All<HighScorePopup>().Count(), 1u);
}

TEST_F(HexaPuzzle, ATapTurnsAShapeInTheAdvancedMode)
{
    Begin(GameMode::Advance);
    Arrange([](const Block&) { return false; }, {{true, "Hill", 120}});
    Hand::Tap(Hand::Middle(Tray().ShapeIn(0)->Owner()));
    Run(0.4f);
    EXPECT_EQ(Tray().ShapeIn(0)->_info.shapeRotation, 60);
    Lay(0, 4, 4);
    EXPECT_EQ(Comb().EmptyCells().size(), 56u);
}

TEST_F(HexaPuzzle, ATimedGameRestsInThePauseAndGoesOnAtTheNextVisit)
{
    Begin();
    LayWithCare();
    Run(5);
    Push("Pause");
    Look("pause");
    const int seconds = Round().GetRemainingTimer(), score = Round().scoreManager->Score;
    const size_t empty = Comb().EmptyCells().size();
    const std::string shape = Tray().ShapeIn(2)->_info.shapeName;
    Run(3);
    EXPECT_EQ(Round().GetRemainingTimer(), seconds);
    LeaveByFinger();

    StartGame();
    Play();
    EXPECT_EQ(Round().GetRemainingTimer(), seconds);
    EXPECT_EQ(Round().scoreManager->Score, score);
    EXPECT_EQ(Comb().EmptyCells().size(), empty);
    EXPECT_EQ(Tray().ShapeIn(2)->_info.shapeName, shape);

    Push("Pause");
    Push("Restart");
    EXPECT_GT(Round().GetRemainingTimer(), seconds);
    EXPECT_EQ(Round().scoreManager->Score, 0);
    EXPECT_EQ(Comb().EmptyCells().size(), 61u);
    EXPECT_FALSE(GameStore::Has("gameProgress_Timed"));
    for (const char* broken : {"{", R"({"gridData": ["False-b1,False"]})"}) {
        GameStore::Set("gameProgress_Timed", broken);
        EXPECT_FALSE(GameProgressTracker::GetGameProgress(GameMode::Timed));
    }
}

TEST_F(HexaPuzzle, GemsGrowFromDayToDayAndBeginAnewAfterAGap)
{
    Begin();
    const struct {
        int64_t away;
        int gems, visits;
    } returns[] = {{119, 0, 1},
                   {121, 0, 2},
                   {SecondsInADay, 20, 3},
                   {SecondsInADay, 30, 4},
                   {SecondsInADay, 40, 5},
                   {2 * SecondsInADay, 20, 6},
                   {-365 * SecondsInADay, 20, 6}}; // the clock was a year ahead, and is put right
    for (const auto& [away, gems, visits] : returns) {
        const int before = CurrencyManager::Balance();
        App::SetPaused(true);
        Time::SetUtc(Time::Utc() + double(away));
        App::SetPaused(false);
        Run(3.2f);
        EXPECT_EQ(CurrencyManager::Balance() - before, gems);
        EXPECT_EQ(SessionManager::Instance().currentSessionInfo.currentSessionCount, visits);
        if (gems > 0)
            Push("Continue");
    }
    EXPECT_EQ(SessionManager::Instance().currentSessionInfo.currentSessionOfDay, 1);
    EXPECT_EQ((DailyRewardSettings{{1, 2, 3, 4, 5}}.GetRewardForDay(9)), 4);
}

TEST_F(HexaPuzzle, PopupsWaitForTheirTurn)
{
    Begin();
    LayWithCare();
    Run(3);
    UIController::Instance().ShowConsentDialogue();
    UIController::Instance().ShowReviewPopup();
    Round().SaveProgressExplicitly();
    Run(2.1f);
    Look("consent");
    EXPECT_EQ(OnTop(), "ConsentSetting");
    EXPECT_EQ(GameProgressTracker::GetGameProgress(GameMode::Timed)->remainingTimer, Round().GetRemainingTimer());
    Push("Continue");
    EXPECT_EQ(OnTop(), "ReviewAppScreen");
}

TEST_F(HexaPuzzle, TheDevicesLanguageCanComeFirstAndAMissingManagerIsMade)
{
    GameStore::Delete("currentLang");
    Copy(*Pack("Texts", R"({"hexa_puzzle.LocalizationManager": {"localizeToSystemDetectedLanguage": true,
        "localizedLanguages": [{"languageCode": "XX", "localizedTextFile": "Games/hexa_puzzle/english"},
                               {"languageCode": ")" +
                            Device::Language() + R"(", "localizedTextFile": "Games/hexa_puzzle/arabic"}]}})"),
         &Game().Owner());
    EXPECT_EQ(GameStore::GetText("currentLang"), Device::Language());

    CurrencyManager::Instance().Remove();
    Run(0.1f);
    EXPECT_EQ(CurrencyManager::Instance().Owner().NameText(), "Controller");
    CurrencyManager::Instance().Destroy();
}

TEST_F(HexaPuzzle, TheHomeScreenLeadsToThemesSettingsLanguageAndRating)
{
    Begin();
    Push("Pause");
    Push("Home");
    Look("home");
    Push("Themes");
    Push("List/Night");
    EXPECT_FALSE(GameStore::Has("ThemeUnlockStatus_Night"));
    CurrencyManager::Instance().AddGems(25);
    Push("List/Night");
    Run(1.5f);
    Look("themes");
    Push("List/Night");
    EXPECT_EQ(CurrencyManager::Balance(), 5);
    Push("Close");

    Push("Options");
    Push("Music");
    EXPECT_EQ(GameStore::GetInt("isMusicEnabled"), 1);
    Look("settings");
    Push("Panel/Privacy");
    EXPECT_TRUE(UIManager::IsShowingUI<ParentalLockUI>());
    UIManager::DestroyUI<ParentalLockUI>();
    Run(0.5f);
    Push("Panel/Language");
    Push("English");
    Look("language");
    EXPECT_EQ(FindObject("Settings/Panel/Title")->Get<Text>()->Written(), "Settings");
    Push("Close");
    Push("Close");

    for (const float fromTheMiddle : {-150.f, -250.f}) { // three and a half stars, then four
        Push("Rate");
        Hand::Tap(Hand::Middle(*Reachable("Stars")) + Point{fromTheMiddle, 0});
        Look("rating");
        Push("Submit");
        EXPECT_EQ(UIManager::IsShowingUI<ParentalLockUI>(), fromTheMiddle < -200);
    }
    UIManager::DestroyUI<ParentalLockUI>();

    UIController::Instance().ShowMessage("a", "b");
    Run(0.3f);
    Push("Ok");
    Push("Choose");
    Look("modes");
    Push("Classic");
    Run(0.5f);
    LayWithCare();
    LayWithCare();
    Look("night");
    EXPECT_TRUE(Comb().allCells[0]->Get<Image>()->Tint()._b > Comb().allCells[0]->Get<Image>()->Tint()._r);
    EXPECT_LT(Comb().EmptyCells().size(), Comb().allCells.size());
    Push("Pause");
    Push("Restart");
    EXPECT_EQ(Comb().EmptyCells().size(), Comb().allCells.size());
    Push("Pause");
    Push("Home");
    Hand::PressKey(Key::Escape);
    Run(0.5f);
    EXPECT_EQ(OnTop(), "CommonMessageScreen");
    Push("Positive"); // stays in the game
    Run(0.5f);
    ASSERT_TRUE(IsInGame());
    Hand::PressKey(Key::Escape);
    Run(0.5f);
    Push("Negative");
    WaitForPath();
    EXPECT_FALSE(IsInGame());
}

}
