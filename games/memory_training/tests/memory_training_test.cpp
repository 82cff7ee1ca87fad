#include "engine/scene/data.h"
#include "games/host/testing/hosted.h"
#include "games/kit/score_manager.h"
#include "games/memory_training/coins.h"
#include "games/memory_training/memory_game_manager.h"

using namespace MemoryTrainingGame;

TEST(MemoryTurns, AskForMoreTilesOnALargerGrid)
{
    const struct {
        int turn, tiles, side;
    } cases[] = {{0, 3, 3}, {1, 4, 3}, {2, 4, 4}, {4, 6, 4}, {5, 5, 5}, {13, 10, 6}, {26, 14, 8}, {1274, 52, 51}};
    for (const auto& [turn, tiles, side] : cases) {
        EXPECT_EQ(TurnPlan(turn).TilesToFind(), tiles) << turn;
        EXPECT_EQ(TurnPlan(turn).Side(0), side) << turn;
    }
}

class MemoryTraining : public Hosted {
protected:
    using Tiles = std::vector<Ref<ChangePic>>;

    MemoryTraining() : Hosted("Games/memory_training/MemoryTraining")
    {
        OpenPath();
        StartGame();
    }
    static int Score() { return GameKit::ScoreManager::instance()->Score(); }
    static const Tiles& Grid() { return FirstInScene<MemoryTrainingGame::SetUp>()->tempObject; }
    static Tiles Showing(bool open)
    {
        Tiles tiles = Grid();
        std::erase_if(tiles, [open](const Ref<ChangePic>& tile) { return tile->IsOpen() != open; });
        return tiles;
    }
    static void Tap(const Tiles& tiles)
    {
        for (const Ref<ChangePic>& tile : tiles)
            Hand::Tap(Hand::Middle(tile->Owner()));
    }
    /// Waits until some tiles open, and returns these tiles. Call it while all tiles are closed.
    static Tiles Watch()
    {
        for (int i = 0; i < 200 && Showing(true).empty(); ++i)
            Run(0.02f);
        const Tiles seen = Showing(true);
        Run(0.4f);
        Look("memory" + std::to_string(Grid().size()));
        Tap({Showing(false).front()}); // too early to count
        Run(0.6f);
        return seen;
    }
};

TEST_F(MemoryTraining, AChildWhoWatchesGoesOnUntilAWrongTileAndTheSchoolGetsTheBestScore)
{
    Play();
    for (int turn = 0; turn < 6; ++turn) {
        const Tiles seen = Watch();
        Tap({seen[0]}); // twice is no mistake
        Tap(seen);
        Run(0.5f);
    }
    EXPECT_EQ(Score(), 3 + 4 + 4 + 5 + 6 + 5);
    const Tiles seen = Watch();
    Tap({*std::ranges::find(Grid(), false, [](const Ref<ChangePic>& tile) { return tile->isPicked; }), seen[0]});
    Run(0.7f);
    EXPECT_EQ(Showing(true).size(), 6u) << "it shows what was right";
    EXPECT_EQ(Manager().State(), GameState::Playing);
    Run(3);
    EXPECT_EQ(Score(), 27);
    Look("memory_over");

    Touch("Again");
    Touch("Again");
    Run(0.5f);
    EXPECT_EQ(Grid().size(), 9u);
    Tap(Watch());
    Run(0.3f);
    EXPECT_EQ(Score(), 3);
    LeaveByFinger();
    EXPECT_EQ(KeptOfGame()._coins, 27);
}

TEST_F(MemoryTraining, AChildWhoTapsTheRightTilesIsntToldAgainWhatToDo)
{
    Play();
    GameAudio().StopAllSound();
    for (int turn = 0; turn < 4; ++turn) {
        for (const Ref<ChangePic>& tile : Watch()) {
            Tap({tile});
            Run(0.4f);
        }
        Run(0.7f);
        EXPECT_FALSE(GameAudio().IsSaying()) << turn;
    }
}

TEST_F(MemoryTraining, TheGridGrowsDuringItsSlideAndTapsCountAfterTheFlash)
{
    BaseGameBehaviour::Running()->_difficultyLevel = BaseGameBehaviour::Difficulty::Medium;
    Play();
    Tap(Watch());
    Run(0.5f);
    Tap(Watch());
    const struct {
        float wait;
        size_t tiles, open;
        bool takesTaps;
    } moments[] = {{0.3f, 16, 4, false}, {0.6f, 16, 0, false}, {0.2f, 25, 0, false}, {0.8f, 25, 0, false},
                   {0.2f, 25, 4, false}, {0.6f, 25, 4, false}, {0.3f, 25, 0, true}};
    for (const auto& [wait, tiles, open, takesTaps] : moments) {
        Run(wait);
        EXPECT_EQ(Grid().size(), tiles);
        EXPECT_EQ(Showing(true).size(), open);
        EXPECT_EQ(Manager().checkHit->CanClick(), takesTaps);
    }
}

TEST_F(MemoryTraining, ItsOwnCoinsAreKeptAndFlyHome)
{
    Object& purse =
        Copy(*Pack("Purse", R"({"MemoryTrainingGame.CoinManager": {"initialCoins": 2}})"), &Manager().Owner());
    Object& coin = Copy(*Pack("Coin", R"({"MemoryTrainingGame.CoinController": {}})"), &Manager().Owner());
    CoinManager::instance()->RemoveCoins(5);
    EXPECT_EQ(GameStore::GetInt("MEMORY_COINS"), -3);
    Run(0.3f);
    coin.Send("GoUp");
    Run(0.6f);
    EXPECT_EQ(coin.Parent(), &purse);
    EXPECT_FALSE(coin.IsShown());
}

TEST_F(MemoryTraining, ItsOwnSwitchesShowHowTheyStand)
{
    Object& menu = Copy(*Pack("Menu", R"({
        "MemoryTrainingGame.SoundButtons": {"soundOn": "Loud", "soundOff": "Mute", "musicOn": "Music", "musicOff": "Still"},
        "children": [{"name": "Loud"}, {"name": "Mute"}, {"name": "Music"}, {"name": "Still"}]})"),
                        &Manager().Owner());
    Run(0.1f);
    menu.Send("ToggleSound");
    EXPECT_TRUE(menu.Find("Mute")->IsShown() && !menu.Find("Loud")->IsShown() && !menu.Find("Still")->IsShown());
    menu.Send("ToggleMusic");
    EXPECT_TRUE(menu.Find("Still")->IsShown() && !menu.Find("Music")->IsShown());
}
