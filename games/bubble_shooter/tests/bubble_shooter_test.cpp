#include "engine/scene/app.h"
#include "engine/scene/world.h"
#include "games/bubble_shooter/game_screen.h"
#include "games/bubble_shooter/handle_gameplay_next_level.h"
#include "games/bubble_shooter/rules/careful_player.h"
#include "games/host/testing/hosted.h"
#include "games/match_kit/sound_manager.h"

using namespace bubble_shooter;
using match_kit::LivesSystem;

namespace {

using enum BubbleKind;
const std::map<char, TileInfo> Signs{{'.', {}},
                                     {'a', {Color, 0, {}}},
                                     {'b', {Color, 1, {}}},
                                     {'A', {Color, 0, CoverType::Ice}},
                                     {'B', {Color, 1, CoverType::Cloud}},
                                     {'#', {Blocker, 0, {}}},
                                     {'I', {Blocker, 1, {}}},
                                     {'v', {Blocker, 2, {}}},
                                     {'s', {Blocker, 3, {}}},
                                     {'*', {Booster, 0, {}}},
                                     {'-', {Booster, 1, {}}},
                                     {'C', {Booster, 2, {}}},
                                     {'F', {Collectable, 0, {}}},
                                     {'E', {Energy, 0, {}}},
                                     {'R', {Purchasable, 1, {}}}};

Board Lay(std::string_view rows) // each ends with "/"
{
    LevelInfo level;
    level.Columns = int(rows.find('/'));
    level.Goals = {{{Leaf, 0, {}}, 9}};
    level.Tiles.emplace_back();
    for (const char sign : rows)
        sign == '/' ? void(level.Tiles.emplace_back()) : level.Tiles.back().push_back(Signs.at(sign));
    level.Tiles.pop_back();
    return {level, {ColorBubbleType::Blue}, 10};
}

std::string Drawn(const Board& board)
{
    std::string rows;
    for (int row = 0; row < board.Rows(); ++row, rows += '/')
        for (int column = 0; column < board.Width(row); ++column)
            for (const auto& [sign, tile] : Signs)
                if (const TileInfo there = board.At({row, column});
                    there.Is(tile.Kind, tile.Type) && there.Cover == tile.Cover)
                    rows += sign;
    return rows;
}

}

TEST(BubbleRules, WhatAShotDoes)
{
    const struct {
        const char* before;
        char shot; // lands in the second row, first column
        const char* after;
        int leaves;
    } cases[] = {
        {"abbb/.../", 'a', "abbb/a../", 0},     {"aabb/.../", 'a', "..bb/.../", 2}, {"Aabb/.../", 'a', "a.bb/.../", 1},
        {"aBbB/.../", 'a', "abbB/a../", 0},     {"aa#I/.../", 'a', "...I/.../", 3}, {"aavb/.../", 'a', "..bb/.../", 2},
        {"aavbb/..../", 'a', "...../..../", 5}, {"aa.b/.Fs/", 'a', "...b/.Fs/", 2}, {"aa../.Fs/", 'a', "..../.../", 2},
        {"b*Ib/.../", 'a', "..Ib/.../", 2},     {"-bIb/.../", 'a', "..I./.../", 3}, {"Cbab/.../", 'a', ".b.b/.../", 2},
        {"abab/.../", 'E', "...b/.../", 3},     {"bbba/.../", 'R', "...a/.../", 3}};
    for (const auto& [before, shot, after, leaves] : cases) {
        Board board = Lay(before);
        board.Land(Signs.at(shot), {1, 0}, Cell{0, 0});
        EXPECT_EQ(Drawn(board), after) << before;
        EXPECT_EQ(board.State.CollectedLeaves, leaves) << before;
    }
}

class BubbleShooter : public Hosted {
protected:
    BubbleShooter() : Hosted("Games/bubble_shooter/BubbleShooterGame")
    {
        OpenPath();
        StartGame();
    }
    static HandleGameplayNextLevel& Adapter() { return HandleGameplayNextLevel::instance(); }
    static GameScreen& Wood() { return *FirstInScene<GameScreen>(); }
    static PlayerBubbles& Player() { return *Wood().playerBubbles; }
    void Begin(int level)
    {
        Play();
        Run(1);
        Look("trail");
        Touch("Level" + std::to_string(level));
        Run(0.5f);
        Look("start");
        Touch("Panel/Play");
        Run(2.5f);
    }
    static void Shoot(float degrees)
    {
        Hand::Press(Hand::Middle(Player().Owner()) + DirectionOf(degrees) * 450);
        Run(0.05f);
        if (Wood().board->State.Score == 0)
            Look("aim" + std::to_string(Adapter().CurrentLevel()));
        Hand::Release();
        for (int wait = 0; wait < 150 && !Wood().CanShoot() && !Wood().HasPopup(); ++wait)
            Run(0.1f);
        Run(Wood().HasPopup() ? 0.5f : 0);
    }
    static void PlayWell()
    {
        while (Wood().CanShoot()) {
            if (BestAim(*Wood().board, Player().Secondary())._worth >
                BestAim(*Wood().board, Player().Current())._worth) {
                Touch("Swap");
                Run(0.3f);
            }
            Shoot(BestAim(*Wood().board, Player().Current())._degrees);
        }
    }
};

TEST_F(BubbleShooter, AChildWhoMissesALittleWinsEveryLevelNearlyAlways)
{
    constexpr int Games = 50;
    Random::Seed(1000);
    for (int number = 1; number <= 30; ++number) {
        const LevelInfo level = LoadLevel(number).value();
        int wins = 0;
        for (int game = 0; game < Games; ++game) {
            Board board(level, level.AvailableColors, 10);
            wins += PlayCarefully(board, level.NumBubbles, 4) <= level.NumBubbles;
        }
        EXPECT_GE(wins, Games * 4 / 5) << number;
    }
}

TEST_F(BubbleShooter, TheFirstLevelIsWonAndTheSchoolHearsOfIt)
{
    Look("splash");
    Begin(1);
    const int shots = Player().NumBubblesLeft;
    Shoot(4);
    EXPECT_EQ(Player().NumBubblesLeft, shots) << "too flat";
    PlayWell();
    Look("win");
    EXPECT_GE(GameStore::GetInt("level_stars_1"), 1);
    Touch("Levels");
    Run(2);
    EXPECT_TRUE(Reachable("Level2"));
    LeaveByFinger();
    EXPECT_EQ(KeptOfGame()._coins, 100);
}

TEST_F(BubbleShooter, AChildWhoHasScrolledUpToTheLocksIsLedBackToTheOpenLevel)
{
    GameStore::Set(BubbleShooterConstants::NEXTLEVEL, 3);
    GameStore::Set("level_stars_1", 3);
    GameStore::Set("level_stars_2", 1);
    Play();
    Run(1);
    for (int strokes = 0; strokes < 3; ++strokes)
        Hand::Drag({1024, 1200}, {1024, 200});
    EXPECT_FALSE(Reachable("Level3"));
    Run(20);
    ASSERT_TRUE(Reachable("Level3"));
    EXPECT_EQ(FindObject("OnButton")->Child(0).WorldPosition(), FindObject("Level3")->WorldPosition());
}

TEST_F(BubbleShooter, TheFirstLevelOfAHarderListOpensTheNext)
{
    Adapter()._difficultyLevel = BaseGameBehaviour::Difficulty(1);
    GameStore::Set(BubbleShooterConstants::NEXTLEVEL, 0);
    Begin(11);
    for (int group = 0; group < 5; ++group)
        Player().FillEnergyOrb();
    const int shots = Player().NumBubblesLeft;
    for (const char* special : {"Orb", "Booster3", "Booster2"}) {
        Touch(special);
        Shoot(90);
    }
    EXPECT_EQ(Player().NumBubblesLeft, shots);
    EXPECT_GT(Wood().board->State.Score, 100);
    PlayWell();
    EXPECT_EQ(Adapter().CurrentLevel(), 12);
}

TEST_F(BubbleShooter, BlindShotsLoseAfterOneOfferAndPauseBeginsAnew)
{
    GameStore::Set(BubbleShooterConstants::NEXTLEVEL, 30);
    Begin(30);
    const std::string before = Drawn(*Wood().board);
    Touch("Booster0");
    while (Wood().CanShoot())
        Shoot(40);
    Look("out");
    Touch("Continue");
    Run(0.6f);
    for (int shot = 0; shot < 5; ++shot)
        Shoot(40);
    Look("loss");
    Touch("Restart");
    Run(2.5f);
    Shoot(90);
    Touch("Pause");
    Run(0.5f);
    Touch("Restart");
    Run(0.5f);
    Touch("Yes");
    Run(2.5f);
    EXPECT_EQ(Drawn(*Wood().board), before);
    EXPECT_TRUE(Wood().CanShoot());
}

TEST_F(BubbleShooter, LivesComeBackWhileTheAppIsClosed)
{
    for (int life = 0; life < 5; ++life)
        Adapter().Lives->RemoveLife();
    Play();
    Run(1);
    Touch("Level1");
    Run(0.5f);
    EXPECT_FALSE(Reachable("Panel/Play"));
    Time::SetUtc(Time::Utc() + 3 * 300 + 10);
    Run(1.5f);
    EXPECT_EQ(LivesSystem::Lives(), 3);
    App::SetPaused(true);
    Time::SetUtc(Time::Utc() + 300);
    App::SetPaused(false);
    EXPECT_EQ(LivesSystem::Lives(), 4) << "at once";
    Time::SetUtc(Time::Utc() - 365 * 24 * 3600); // the clock had been a year ahead
    Run(1.5f);
    EXPECT_EQ(LivesSystem::Lives(), 5);
}

TEST_F(BubbleShooter, ClosingTheAppCostsALifeOnlyDuringALevel)
{
    World::TellAll(HookQuit);
    Begin(1);
    World::TellAll(HookQuit);
    EXPECT_EQ(LivesSystem::Lives(), 4);
    Adapter().Lives->AddLife();
    Adapter().Lives->AddLife();
    EXPECT_EQ(LivesSystem::Lives(), 5);
}

TEST_F(BubbleShooter, ItsSwitchesSetTheHostsAndALevelWithoutAFileSaysSo)
{
    Play();
    Run(1);
    match_kit::SoundManager::instance()->ToggleSound();
    match_kit::SoundManager::instance()->ToggleMusic();
    Run(0.1f);
    EXPECT_EQ(GameStore::GetInt("sound_enabled", 1) + GameStore::GetInt("music_enabled", 1), 0);

    match_kit::SoundManager::instance()->AddSounds({{{Name("Games/puzzle_match/made/Ball.wav")}}});
    match_kit::PlaySound("Ball");

    FirstInScene<match_kit::BaseScene>()->Owner().Send("OnButtonPressed", 31);
    Run(0.5f);
    Look("alert");
    Touch("Panel/Close");
    Run(0.6f);
    EXPECT_TRUE(Reachable("Level1"));
}
