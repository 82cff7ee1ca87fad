#include "engine/storage/json.h"
#include "engine/ui/input.h"
#include "games/host/store/game_store.h"
#include "games/host/testing/hosted.h"
#include "games/make_ten/board/base_game_controller.h"
#include "games/make_ten/look/theme_controller.h"
#include "games/make_ten/rules/boosters.h"
#include "games/make_ten/rules/figures_make10.h"
#include "games/make_ten/rules/user_progress.h"
#include "games/make_ten/screen/game_selector.h"
#include <gtest/gtest.h>

using namespace make_ten;

/// Each game begins from a saved one, with bricks on the board and three figures to place: one brick, two, and a
/// square.
class MakeTenTest : public Hosted {
protected:
    MakeTenTest() : Hosted("Games/make_ten/Make10Puzzle")
    {
        UserProgress::Forget();
        _kept.field.assign(Side * Side, 0);
        _kept.figures = {0, 1, 4};
        _kept.figureRotations = {0, 90, 180};
        _kept.figureStates = {{{4}}, {{1, 2}}, {{1, 2, 3, 4}}};
    }

    void Lay(int number, Cell cell) { _kept.field[size_t(cell._x * Side + cell._y)] = number; }
    void FillBoard()
    {
        _kept.field.assign(Side * Side, 6);
        Lay(0, {0, 0});
    }

    void Open()
    {
        OpenStore();
        GameStore::Set("Make10", ToJson(_kept));
        OpenPath();
        StartGame();
        Play();
        Run(1);
    }

    static GameStateMake10& State() { return *UserProgress::Current().GetGameState("Make10"); }
    static int At(Cell cell) { return State().field[size_t(cell._x * Side + cell._y)]; }
    static int BricksOnBoard() { return Side * Side - int(std::ranges::count(State().field, 0)); }
    static Object& Screen() { return *Game().Find("Play"); }
    static void Click(std::string_view button)
    {
        Screen().Find<Button>(button)->Click();
        Run(0.5f);
    }

    static Point PlaceOf(Cell cell)
    {
        const Object& board = *FindObject("Make10/View/Field/Board");
        return board.WorldPosition().Flat() + Point{float(cell._x) - 2.5f, float(cell._y) - 2.5f} * 170;
    }
    static void TapBrick() // any
    {
        for (const Cell cell : Grid<int>(Side, Side).Cells())
            if (At(cell)) {
                Input::InjectDown(PlaceOf(cell));
                Run(0.1f);
                Input::InjectUp();
                Run(0.5f);
                return;
            }
    }
    /// Drags a figure so that its lowest brick is over the cell.
    static void Drag(int slot, Cell cell)
    {
        const Object& figure = *FindObject("Make10/View/Field/Below/Slot" + std::to_string(slot) + "/Figure");
        Input::InjectDown(figure.WorldPosition().Flat());
        Run(0.2f);
        Input::InjectMove(PlaceOf(cell) - Point{0, 90});
        Run(0.2f);
        Input::InjectUp();
        Run(0.2f);
    }

    static constexpr int Side = 6;
    GameStateMake10 _kept;
};

TEST_F(MakeTenTest, ALineOfTenBecomesACoinAndTheGameGoesOnLater)
{
    Lay(3, {0, 0});
    Lay(3, {4, 0});
    Lay(5, {4, 1});
    _kept.score = 20;
    Open();
    EXPECT_EQ(BricksOnBoard(), 3);
    Drag(1, {2, 0});
    Run(2);
    EXPECT_EQ(BricksOnBoard(), 1);
    EXPECT_EQ(At({4, 1}), 5);
    EXPECT_EQ(UserProgress::Current().Coins(), 1);
    EXPECT_EQ(State().score, 22) << "a brick and a line";

    Drag(2, {4, 1}); // that cell is taken
    EXPECT_EQ(State().figures, (std::vector{-1, 1, 4}));
    Click("Back");
    Press("Yes");
    WaitForPath();
    EXPECT_EQ(KeptOfGame()._coins, 22);
    UserProgress::Forget(); // as after a new start of the app
    StartGame();
    Play();
    Run(1);
    EXPECT_EQ(State().score, 22);
    EXPECT_EQ(State().figures, (std::vector{-1, 1, 4}));
    EXPECT_EQ(State().topScore, 22);
}

TEST_F(MakeTenTest, TheHandLeadsATallFigureToWhereItFits)
{
    constexpr float LengthOfClip = 400;
    _kept.figures[0] = 2;
    _kept.figureRotations[0] = 90;
    _kept.figureStates[0] = {{1, 2, 3}};
    Open();
    const Object& hand = *FindObject("Make10/View/Field/Help");
    Hand::Drag(Hand::PlaceOf(hand, {}), Hand::PlaceOf(hand, {LengthOfClip, 0, 0}));
    Run(0.5f);
    EXPECT_EQ(BricksOnBoard(), 3);
}

TEST_F(MakeTenTest, AKeptGameThatCannotBePlayedIsNotLaidOut)
{
    Lay(5, {1, 1});
    const std::pair<const char*, Function<void(GameStateMake10&)>> faults[] = {
        {"another board", [](auto& kept) { kept.field.pop_back(); }},
        {"no such number", [](auto& kept) { kept.field[3] = 12; }},
        {"a slot too few", [](auto& kept) { kept.figures.pop_back(); }},
        {"no such figure", [](auto& kept) { kept.figures[0] = 5; }},
        {"bricks missing", [](auto& kept) { kept.figureStates[2].State = {1, 2}; }},
    };
    for (const auto& [fault, spoil] : faults) {
        GameStateMake10 kept;
        ASSERT_TRUE(FromJson(ToJson(_kept), kept));
        EXPECT_TRUE(kept.Fits(36, 3));
        spoil(kept);
        EXPECT_FALSE(kept.Fits(36, 3)) << fault;
    }
    _kept.figures = {0, 1};
    Open();
    EXPECT_EQ(BricksOnBoard(), 0);
    EXPECT_EQ(State().figures.size(), 3u);
}

TEST_F(MakeTenTest, AfterOneLastChanceTheGameEndsWithItsPoints)
{
    FillBoard();
    _kept.score = 50;
    Open();
    Drag(1, {0, 0});
    EXPECT_TRUE(Screen().Find("LastChance")->IsShown());
    Click("LastChance/Card/Take");
    Run(1.5f);
    EXPECT_EQ(BricksOnBoard(), 27) << "the middle is free";
    EXPECT_FALSE(State().isGameOver);

    Drag(3, {3, 3});
    Drag(2, {2, 2});
    Run(1); // new figures
    while (!State().isGameOver) {
        GameStateMake10& state = State();
        for (const Cell cell : Grid<int>(Side, Side).Cells())
            for (int slot = 1; slot <= 3 && !state.isGameOver; ++slot)
                if (state.figures[size_t(slot - 1)] >= 0 && !At(cell))
                    Drag(slot, cell);
    }
    EXPECT_FALSE(Screen().Find("LastChance")->IsShown());
    const int score = State().score;
    EXPECT_EQ(Says("Number"), std::to_string(score));
    Press("Close");
    WaitForPath();
    EXPECT_EQ(KeptOfGame()._coins, score);
    StartGame();
    Play();
    Run(1);
    EXPECT_EQ(State().score, 0);
    EXPECT_EQ(State().topScore, score);
}

TEST_F(MakeTenTest, ALastChanceThatIsNotTakenEndsTheGame)
{
    FillBoard();
    _kept.score = 50;
    Open();
    Drag(1, {0, 0});
    Run(9);
    EXPECT_FALSE(Screen().Find("LastChance")->IsShown());
    Press("Close");
    WaitForPath();
    EXPECT_EQ(KeptOfGame()._coins, 51);
}

TEST_F(MakeTenTest, TheHammerBreaksOneBrickAndIsUsedUp)
{
    Open();
    const auto stock = [] { return UserProgress::Current().GetItemsPurchasedCount("Make10Hammer"); };
    Click("More/Card/Restart"); // a new game brings its hammers
    Press("Yes");
    EXPECT_EQ(stock(), 2);
    for (const Cell cell : Grid<int>(Side, Side).Cells())
        if (BricksOnBoard() < 2)
            Drag(1 + cell._x % 3, cell);
    Run(1);
    const int bricks = BricksOnBoard();
    for (int left = 1; left >= 0; --left) {
        Click("Boosters/BoosterButton");
        EXPECT_EQ(Time::Scale, 0);
        TapBrick();
        EXPECT_EQ(stock(), left);
        EXPECT_EQ(BricksOnBoard(), bricks + left - 2);
        EXPECT_EQ(Time::Scale, 1);
    }

    Click("Boosters/BoosterButton");
    EXPECT_FALSE(Screen().Find("BoosterPanel/Card/Buy/Buy")->IsShown()) << "no coins";
    UserProgress::Current().SetCoins(5);
    Click("BoosterPanel/Card/Buy/Buy");
    EXPECT_EQ(UserProgress::Current().Coins(), 0);
    EXPECT_EQ(Time::Scale, 0) << "chosen at once";
    Click("Blocker");
    EXPECT_EQ(Time::Scale, 1);
    EXPECT_EQ(stock(), 1) << "not used";
}

TEST_F(MakeTenTest, OnlyAThemeThatWasBoughtIsKept)
{
    Open();
    UserProgress::Current().SetCoins(10);
    const auto worn = [] { return ThemeController::Instance()->CurrentTheme().Owner().NameText(); };
    const auto tryOn = [](size_t theme) {
        Click("More/Card/Themes");
        Screen().Find("ThemePanel/Card/Previews")->Child(theme).Get<Button>()->Click();
    };
    tryOn(3);
    EXPECT_EQ(worn(), "Night");
    Click("ThemePanel");
    EXPECT_EQ(worn(), "Playroom");

    tryOn(1);
    Click("ThemePanel/Card/Buy/Buy");
    Click("ThemePanel/Card/Play");
    EXPECT_EQ(worn(), "Sea");
    EXPECT_EQ(State().themeId, "Sea");
    EXPECT_EQ(UserProgress::Current().Coins(), 0);
}

TEST_F(MakeTenTest, BoardsAreBoughtAndAfterTheirLastChanceEveryFigureFits)
{
    Open();
    UserProgress::Current().SetCoins(15);
    Click("More/Card/Boards/Next");
    EXPECT_EQ(Time::Scale, 0);
    Click("Unlock/Buy/Buy");
    EXPECT_EQ(Time::Scale, 1);
    EXPECT_EQ(UserProgress::Current().CurrentGameId(), "Make10Large");

    for (const char* name : {"BoardMiddle", "BoardLarge", "BoardSmall"}) {
        const auto& preset = *Packed<GamePreset>(std::string("Games/make_ten/") + name);
        const int side = int(preset.game->Get<BaseGameController>()->bricksCount._x);
        Numbers board(side, side);
        for (const Cell cell : board.Cells())
            board[cell] = 6;
        for (const Cell cell : CellsToClear(board, preset.lastChance))
            board[cell] = 0;
        for (const FiguresMake10::Shape& shape : FiguresMake10::Figures)
            for (const float turn : {0, 90, 180, 270})
                EXPECT_FALSE(RoomFor(board, FiguresMake10::Turned(shape, turn)).empty()) << name;
    }
}
