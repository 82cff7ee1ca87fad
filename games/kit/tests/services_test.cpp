#include "games/host/testing/hosted.h"
#include "games/kit/score_manager.h"
#include "games/kit/sound_manager.h"

namespace GameKit {

using Services = Hosted;

TEST_F(Services, TheBestScoreIsKeptOnceItIsBeaten)
{
    OpenStore();
    GameStore::Set("HIGHSCORE", 3);
    auto& scores = Make("Scores", nullptr).Add<ScoreManager>();
    scores.AddScore(3);
    EXPECT_FALSE(scores.HasNewHighScore());
    scores.AddScore();
    EXPECT_TRUE(scores.HasNewHighScore());
    scores.Reset();
    EXPECT_EQ(scores.Score(), 0);
    EXPECT_EQ(scores.HighScore(), 4);
}

TEST_F(Services, TheEighthSoundAtOnceIsDroppedAndSwitchesAreKept)
{
    OpenStore();
    auto& sounds = Make("Sounds", nullptr).Add<SoundManager>();
    ASSERT_TRUE(sounds.button.clip.FromText("Games/Kit/made/bump"));
    for (int i = 0; i < 8; ++i)
        sounds.PlayButton();
    EXPECT_EQ(sounds.button.simultaneousPlayCount, 7);
    Run(0.5f);
    EXPECT_EQ(sounds.button.simultaneousPlayCount, 0);

    sounds.PlayMusic(sounds.background);
    sounds.ToggleMusic();
    sounds.ToggleMute();
    EXPECT_TRUE(sounds.IsMusicOff() && sounds.IsMuted());
    EXPECT_EQ(sounds.MusicState(), SoundManager::PlayingState::Paused);
}

}
