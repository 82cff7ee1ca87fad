#include "billiards.h"
#include "engine/storage/settings.h"
#include "games/cue_sports/ui_foul_popup.h"
#include "games/host/settings_popup.h"

namespace CueSports {

TEST_F(Billiards, WonMatchesOfTheChildCountThoseOfTheOtherDont)
{
    OpenPath();
    StartGame();
    EXPECT_EQ(Says("Number"), "0");
    BeginMatch();
    int won = 0, lost = 0;
    while (won + lost < 12 && (!won || !lost)) {
        PlayToTheEnd();
        const bool isWin = UIManager::IsShowingUI<LevelCompletePopup>();
        ++(isWin ? won : lost);
        EXPECT_EQ(Settings::GetInt("CueBilliardScore"), won);
        Press("Restart");
        EXPECT_FALSE(IsOver());
        EXPECT_EQ(Match().shotProgressController->Balls.size(), 16u);
    }
    EXPECT_GT(won, 0);
    EXPECT_GT(lost, 0);
    Press("Back");
    EXPECT_EQ(Time::Scale, 0);
    Press("Yes");
    Back();
    EXPECT_EQ(KeptOfGame()._coins, won * 100);

    StartGame();
    EXPECT_EQ(Says("Number"), std::to_string(won * 100)) << "it goes on with the child's own coins";
}

TEST_F(Billiards, ItIsLeftInEveryWay)
{
    OpenPath();
    for (const std::string way : {"menu", "match", "time"}) {
        SCOPED_TRACE(way);
        AllowMinutes(1);
        StartGame();
        if (way != "menu") {
            BeginMatch();
            Press("Settings");
            EXPECT_EQ(Time::Scale, 0);
            Press("Close");
            EXPECT_EQ(Time::Scale, 1);
        }
        if (way == "time") {
            Run(61);
            Press("Ok");
        } else {
            Press("Back");
            Press("No");
            EXPECT_EQ(Time::Scale, 1);
            Press("Back");
            Press("Yes");
        }
        Back();
        EXPECT_EQ(Time::Scale, 1);
        EXPECT_FALSE(UIManager::IsShowingUI<GameHeader>());
        EXPECT_FALSE(UIManager::IsShowingUI<SplashHeader>());
        EXPECT_FALSE(HandleCueBallBehaviour::instance);
    }
}

}
