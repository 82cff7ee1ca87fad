#include "games/host/testing/hosted.h"
#include "games/puzzle_match/game_scene.h"
#include "games/puzzle_match/launcher.h"
#include "games/puzzle_match/rules/greedy_player.h"

using namespace puzzle_match;

namespace {

// In these tests, a text shows a board. Each row ends with "/", and each other sign is a tile:
// a to f: a block in one of six colours
// A: a block of colour a under ice
// o: a ball
// #: a stone
// T: a teddy
// _: a hole
// -: a bomb that clears its row
// |: a bomb that clears its column
// D: dynamite
// C: a colour bomb
// Results can also contain F (a block of colour f under ice) and . (a place that has been cleared).
Board Lay(std::string_view rows)
{
    Level level;
    level.width = int(rows.find('/'));
    level.availableColors = {ColorBlockType::ColorBlock6};
    for (const char sign : rows)
        if (const size_t booster = std::string_view("-|DC").find(sign); sign == '/')
            ++level.height;
        else if (booster != std::string_view::npos)
            level.tiles.emplace_back(BoosterTile{{}, BoosterType(booster)});
        else
            level.tiles.emplace_back(BlockTile{
                {BlockerType(sign == 'A')}, BlockType(std::string_view("abcdef?_o#T").find(sign == 'A' ? 'a' : sign))});
    return {level, {}};
}

std::string Drawn(const Board& board)
{
    std::string rows;
    for (int cell = 0; cell < board.Count(); ++cell) {
        const Tile& tile = board.At(cell);
        const char sign = !tile ? '.' : tile._booster ? "-|DC"[int(*tile._booster)] : "abcdef?_o#T"[int(tile._block)];
        rows += board.HasIce(cell) ? char(std::toupper(sign)) : sign;
        rows += (cell + 1) % board.level.width ? "" : "/";
    }
    return rows;
}

}

TEST(MatchRules, WhatATapClears)
{
    const struct {
        const char* before;
        int tap;
        const char* after;
    } cases[] = {{"ab/ba/", 0, "ab/ba/"},
                 {"aAo/#b#/", 0, ".../.b#/"},
                 {"##a/", 0, "..a/"},
                 {"aaa/aaa/", 1, ".D./.../"},
                 {"aaaa/aaab/", 0, "C.../...b/"},
                 {"-T_a/oooo/", 0, ".T_./oooo/"},
                 {"abc/a-|/abc/", 4, "a../.../a../"},
                 {"abc/--a/abc/bbb/", 3, ".../.../.../bbb/"},
                 {"-a|/bbb/", 0, ".../bb./"},
                 {"Dab/aab/bbb/", 0, "..b/..b/bbb/"},
                 {"DDaab/aaaab/aaaab/", 0, "....b/....b/....b/"},
                 {"Cfa/afo/", 0, "..a/a.o/"},
                 {"CCa/bfo/", 0, ".../..o/"}};
    for (const auto& [before, tap, after] : cases) {
        Board board = Lay(before);
        board.At(tap)._booster ? board.DestroyBooster(tap) : board.DestroyBlock(tap);
        EXPECT_EQ(Drawn(board), after) << before;
    }
}

TEST(MatchRules, TilesFallThroughHolesButNotStonesAndIceStays)
{
    Board board = Lay("TcA/_#d/ced/bbb/");
    board.DestroyBlock(9);
    board.ApplyGravity();
    EXPECT_EQ(Drawn(board), "fcF/_#a/T.d/ced/");
    EXPECT_EQ(board.CheckForCollectables()._points, 0);
    EXPECT_EQ(Lay("aa/Ta/_a/").CheckForCollectables()._points, 100);
}

class PuzzleMatch : public Hosted {
protected:
    PuzzleMatch() : Hosted("Games/puzzle_match/PuzzleMatchGame")
    {
        OpenPath();
        StartGame();
    }
    void Begin(int level)
    {
        *CURRENT_LEVEL = level;
        Play();
        Run(0.5f);
        Look("goals");
        Run(2.6f);
    }
    static GameScene& Scene() { return *FirstInScene<GameScene>(); }
    static void Tap(int cell) { Hand::Tap(Scene()._view->ScreenPlaceOf(cell)); }
    static void PlayToTheEnd()
    {
        for (int step = 0; step < 200 && !Reachable("Restart"); ++step) {
            if (const std::optional<int> cell = BestTap(*Scene().board); cell && Scene().TakesTaps())
                Tap(*cell);
            Run(0.7f);
        }
        Run(0.5f);
    }
};

TEST_F(PuzzleMatch, EveryLevelIsWonWithinItsLimit)
{
    const PuzzleMatchMainMenu& menu = *FirstInScene<PuzzleMatchMainMenu>();
    Random::Seed(1000);
    for (int number = 1; number <= menu.LevelCount(); ++number) {
        const Level level = menu.LoadLevelData(number).value();
        int wins = 0;
        for (int game = 0; game < 10; ++game) {
            Board board(level, menu.Configuration);
            PlayGreedily(board, level.limitType == LimitType::Time ? level.limit / 4 : level.limit);
            wins += board.IsWon();
        }
        EXPECT_GE(wins, 7) << number;
    }
}

TEST_F(PuzzleMatch, ALevelIsWonReplayedAndReported)
{
    Look("splash");
    Begin(0);
    Look("first");
    PlayToTheEnd();
    Look("win");
    EXPECT_EQ(Scene().currentLimit, 0) << "moves left became boosters";
    EXPECT_GE(GameStore::GetInt("level_stars_1"), 1);
    Touch("Restart");
    Run(3.5f);
    EXPECT_EQ(Scene().board->level.id, 1);
    PlayToTheEnd();
    Touch("Next");
    Run(3.5f);
    EXPECT_EQ(Scene().board->level.id, 2);
    LeaveByFinger();
    EXPECT_EQ(KeptOfGame()._coins, 2);
    SitOnceMore();
}

TEST_F(PuzzleMatch, BoostersRunOutAndMistakesLoseTheLastLevel)
{
    Begin(99);
    const Board& board = *Scene().board;
    ASSERT_EQ(board.level.id, 30);
    for (int cell = 8; cell < 12; ++cell) {
        Touch("Booster2");
        if (cell < 11)
            Tap(cell);
    }
    Run(6);
    Look("last");
    EXPECT_EQ(board.At(10)._booster, BoosterType::Dynamite);
    EXPECT_EQ(GameStore::GetInt("num_boosters_2"), 0);
    int lonely = 12;
    while (!board.CanTap(lonely) || !board.GetMatches(lonely).empty())
        ++lonely;
    for (int mistakes = 0; mistakes < board.level.limit + 1; ++mistakes) {
        Tap(lonely);
        Run(0.2f);
    }
    EXPECT_EQ(Scene().currentLimit, 0);
    PlayToTheEnd();
    Look("loss");
    EXPECT_FALSE(Reachable("Next"));
    Scene().CloseCurrentPopup();
    Scene().Continue();
    EXPECT_TRUE(Scene().TakesTaps());
    EXPECT_EQ(Scene().currentLimit, 5);
    Scene().RestartGame();
    EXPECT_EQ(Scene().currentLimit, board.level.limit);
    EXPECT_EQ(board.gameState.score, 0);
}

TEST_F(PuzzleMatch, ATimedLevelIsLostByWaiting)
{
    Begin(8);
    Look("timed");
    Run(float(Scene().currentLimit) + 3);
    Touch("Restart");
    Run(1);
    EXPECT_EQ(Scene().board->level.id, 9);
    Run(float(Scene().currentLimit) + 6);
    Touch("Leave");
    WaitForPath();
    EXPECT_FALSE(IsInGame());
}

TEST_F(PuzzleMatch, ABoardWithoutAGroupIsDealtAnewAndABoosterOnTheLastBallWins)
{
    Begin(0);
    Level level = Lay("abo/bab/").level;
    level.limit = 5;
    level.goals.emplace_back(CollectBlockGoal{{}, BlockType::Ball, 1});
    level.availableBoosters["Dynamite"] = true;
    EXPECT_EQ(ToString(level.goals[0]), "Collect 1 Ball");
    Scene().ResetLevelData(std::move(level));
    Run(11.5f);
    EXPECT_EQ(Drawn(*Scene().board), "ffo/fff/");
    Touch("Booster2");
    Tap(2);
    Run(2);
    EXPECT_TRUE(Reachable("Next"));
}

TEST_F(PuzzleMatch, CoinsBuyOnlyWhatTheyCover)
{
    const PuzzleMatchMainMenu& menu = *FirstInScene<PuzzleMatchMainMenu>();
    menu.coinsSystem->AddCoins(150);
    EXPECT_FALSE(menu.coinsSystem->SpendCoins(menu.Configuration.BoosterCost(BoosterType::ColorBomb)));
    EXPECT_TRUE(menu.coinsSystem->SpendCoins(menu.Configuration.BoosterCost(BoosterType::Dynamite)));
    EXPECT_EQ(GameStore::GetInt("num_coins"), 50);
}
