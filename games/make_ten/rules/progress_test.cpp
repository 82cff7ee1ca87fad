#include "engine/storage/files.h"
#include "engine/storage/json.h"
#include "engine/storage/settings.h"
#include "games/host/store/game_store.h"
#include "games/make_ten/rules/user_progress.h"
#include <filesystem>
#include <gtest/gtest.h>

namespace make_ten {

struct Progress : testing::Test {
    Progress()
    {
        std::string folder = (std::filesystem::temp_directory_path() / "make_tenXXXXXX").string();
        engine::SetDataFolder(mkdtemp(folder.data()));
        engine::ReopenSettings();
        UserProgress::Forget();
    }
};

TEST_F(Progress, IsKeptInItsForm)
{
    UserProgress& progress = UserProgress::Current();
    progress.SetCurrentGameId("Board");
    progress.SetCoins(7);
    progress.OnItemPurchased("Sea");
    progress.SetItemPurchaseProgress("Night", 2);
    EXPECT_EQ(GameStore::GetText("UserProgress"),
              R"({"coins":7,"purchasedItems":["Sea"],"purchaseInProgress":[{"item":"Night","value":2}],)"
              R"("currentGameId":"Board"})");

    progress.SetCurrentThemeId("Sea");
    EXPECT_FALSE(GameStore::Has("Board")) << "a game that was never played has no theme";
    auto game = std::make_shared<GameStateMake10>();
    game->field = {0, 3};
    game->figures = {-1};
    game->figureRotations = {90};
    game->figureStates = {{{}}};
    game->SaveGameState();
    game->SetScore(5);
    progress.SetGameState("Board", game);
    progress.SetCurrentThemeId("Sea");
    EXPECT_EQ(GameStore::GetText("Board"),
              R"({"score":5,"topScore":5,"field":[0,3],"nextBricks":[],)"
              R"("fieldSaves":[{"score":0,"field":[0,3],"nextBricks":[]}],"isGameOver":false,"themeId":"Sea",)"
              R"("saves":[{"figureRotations":[90],"figures":[-1],"figureStates":[{"State":[]}]}],)"
              R"("figureRotations":[90],"figures":[-1],"figureStates":[{"State":[]}]})");

    UserProgress::Forget();
    EXPECT_EQ(UserProgress::Current().Coins(), 7);
    EXPECT_EQ(UserProgress::Current().CurrentThemeId(), "Sea");
}

TEST_F(Progress, AnOlderFormIsRead)
{
    GameStore::Set("Board",
                   R"({"score":5,"field":[0,3],"saves":[{"figures":[2]}],)"
                   R"("fieldSaves":[{"score":4,"field":[1,0],"nextBricks":[],"coinsWon":1,"booster":"Hammer"}]})");
    const UserProgress::GameState game = UserProgress::Current().GetGameState("Board");
    ASSERT_TRUE(game);
    EXPECT_EQ(game->score, 5);
    EXPECT_TRUE(game->UndoGameState());
    EXPECT_EQ(game->field, (std::vector{1, 0}));
}

TEST_F(Progress, BrokenTextsCountAsNone)
{
    GameStore::Set("UserProgress", R"({"coins":5,"purchasedItems":7)");
    GameStore::Set("Board", "{{");
    EXPECT_EQ(UserProgress::Current().Coins(), 0);
    EXPECT_EQ(UserProgress::Current().GetGameState("Board"), nullptr);
}

TEST_F(Progress, TheNewestTwentyMovesCanBeTakenBack)
{
    GameStateMake10 game;
    for (int move = 1; move <= 25; ++move) {
        game.SetScore(move);
        game.SaveGameState();
    }
    int undone = 0;
    while (game.UndoGameState())
        ++undone;
    EXPECT_EQ(undone, 20);
    EXPECT_EQ(game.score, 6);
    EXPECT_EQ(game.topScore, 25);
}

}
