#include "audio_manager.h"
#include "engine/scene/data.h"
#include "engine/scene/world.h"
#include "engine/storage/files.h"
#include "engine/storage/settings.h"
#include <filesystem>
#include <gtest/gtest.h>
#include <unistd.h>

namespace {
/// Returns a silent clip. The mixer doesn't treat WAV files as speech, so several of these clips can play at once.
Clip Quiet(double seconds) { return Clip::FromMemory(ToWav({8000, 1, std::vector<int16_t>(size_t(seconds * 8000))})); }

struct AudioManagerTest : testing::Test {
    const std::string _folder =
        std::filesystem::temp_directory_path() / ("audio_manager_test_" + std::to_string(getpid()));
    AudioManager& _audio = Create();
    std::string _heard;

    AudioManager& Create()
    {
        SetDataFolder(_folder);
        ReopenSettings();
        return Make("AudioManager", nullptr).Add<AudioManager>();
    }
    ~AudioManagerTest() override
    {
        if (AudioManager* left = AudioManager::instance())
            left->Owner().DestroyNow();
        DeleteAllSettings();
        std::filesystem::remove_all(_folder);
    }
    static void Wait(double seconds)
    {
        for (int i = 0; i < int(seconds * 60 + 0.5); ++i)
            World::Frame(1 / 60.0);
    }
    void HearFeedback()
    {
        _audio._feedbackAudioListeners.Add(&_audio, [this](AudioPlayStatus status) {
            _heard += status == AudioPlayStatus::STARTED ? "started, " : "finished, ";
        });
    }
    Action Tell(std::string what)
    {
        return [this, what] { _heard += what + ", "; };
    }
};

TEST_F(AudioManagerTest, TheMusicSwitchIsKept)
{
    EXPECT_TRUE(_audio.GetMusicState());
    EXPECT_TRUE(Settings::Has("_musicStatus"));
    _audio.ToggleMusic(false);
    _audio.Owner().DestroyNow();
    AudioManager& next = Make("AudioManager", nullptr).Add<AudioManager>();
    EXPECT_FALSE(next.GetMusicState());
    EXPECT_EQ(Settings::GetInt("_musicStatus"), 1);
    next.PlayGameMusic(Quiet(0.1));
    Wait(1); // the music repeats, but is muted
    next.ToggleMusic(true);
    next.StopMusic();
    next.Owner().DestroyNow();
}

TEST_F(AudioManagerTest, FeedbackTellsItsBeginningAndEnd)
{
    HearFeedback();
    _audio.PlaySequentialSFX(Tell("never"), {});
    _audio.PlaySequentialSFX(Tell("done"), {Quiet(0.7), Clip(), Quiet(0.2)});
    EXPECT_EQ(_heard, "started, ");
    EXPECT_TRUE(_audio.IsFeedbackSourcePlaying());
    Wait(1.1);
    EXPECT_EQ(_heard, "started, ");
    Wait(1);
    EXPECT_EQ(_heard, "started, finished, done, ");

    _heard.clear();
    _audio.PlaySequentialSFX(Tell("done"), {Clip()});
    Wait(0.1);
    EXPECT_EQ(_heard, "started, finished, done, ");

    _heard.clear();
    _audio.PlaySequentialSFX(Tell("stopped"), {Quiet(1)});
    _audio.StopFeedbackSfx();
    _audio.PlaySequentialSFX(Tell("first"), {Quiet(1)});
    _audio.PlaySequentialSFX(Tell("second"), {Quiet(1)});
    Wait(0.2);
    _audio.StopFeedbackSfx(); // stops only the second sequence; the first one then ends by itself
    Wait(1);
    EXPECT_EQ(_heard, "started, started, started, finished, first, ");
}

TEST_F(AudioManagerTest, AudioPlayer)
{
    std::vector<float> positions;
    _audio._audioPlayerListener = [&](float position, float length) {
        EXPECT_EQ(length, 13);
        positions.push_back(position);
    };
    _audio.PlayAudioOnAudioPlayer(Quiet(13), Tell("done"), 1);
    Wait(0.5);
    EXPECT_NEAR(double(positions.size()), 10, 2);
    EXPECT_NEAR(positions.back(), 1.5, 0.06);
    _audio.PauseAudioPlayer();
    const size_t before = positions.size();
    Wait(5);
    EXPECT_EQ(positions.size(), before);
    _audio.UnPauseAudioPlayer(12.5);
    Wait(0.1);
    EXPECT_NEAR(_audio._audioPlayerTime, 12.6, 0.06);
    EXPECT_EQ(_heard, "");
    Wait(0.6);
    EXPECT_EQ(_heard, "done, ");

    _audio.PlayAudioOnAudioPlayer(Quiet(1), Tell("replaced"));
    _audio.PlayAudioOnAudioPlayer(Quiet(1), Tell("stopped"));
    _audio.StopAudioPlayer();
    Wait(2);
    EXPECT_EQ(_heard, "done, ");
}

TEST_F(AudioManagerTest, ANewSoundCutsTheLastOneOfItsChannel)
{
    EXPECT_FLOAT_EQ(_audio.DurationOfPrimarySFXSound(Quiet(2)), 2);
    EXPECT_FALSE(_audio.IsPrimarySFXSoundPlaying());
    _audio.PlayPrimarySFXSound(Quiet(1));
    _audio.PlayVOSound(Quiet(1));
    _audio.PlayPrimarySFXSound(Quiet(0.2));
    _audio.PlayPrimarySFXSound(Clip());
    Wait(0.3);
    EXPECT_FALSE(_audio.IsPrimarySFXSoundPlaying());
    EXPECT_TRUE(_audio.IsVoPlaying());
    _audio.PauseSound();
    Wait(2);
    _audio.UnpauseSound();
    EXPECT_TRUE(_audio.IsVoPlaying());
}

TEST_F(AudioManagerTest, ItsObjectHasAllSounds)
{
    _audio.Owner().DestroyNow();
    const Object* packed = Packed("core/audio/AudioManager");
    ASSERT_TRUE(packed) << DataErrors().front();
    auto& audio = *Copy(*packed, nullptr).Get<AudioManager>();
    for (const auto play :
         {&AudioManager::PlayWrongSound, &AudioManager::PlayOohSfx, &AudioManager::PlayOopsSfx,
          &AudioManager::PlayYoohooSfx, &AudioManager::PlayGamesVOSound, &AudioManager::PlayEBooksVOSound,
          &AudioManager::PlayVideosVOSound, &AudioManager::PlayPracticesVOSound, &AudioManager::PlayGiftsVOSound,
          &AudioManager::PlayInsufficientFundsVOSound, &AudioManager::PlayLevelUpVOSound,
          &AudioManager::PlayParentalLockVOSound, &AudioManager::PlaySessionLimiterVOSound,
          &AudioManager::PlaySettingsVOSound, &AudioManager::PlayStoreVOSound}) {
        audio.StopVoSound();
        (audio.*play)();
        Wait(0.05);
        EXPECT_TRUE(audio.IsVoPlaying());
    }
    audio.Owner().DestroyNow();
}

TEST_F(AudioManagerTest, Fades)
{
    Speaker& voice = *_audio.GetVoAudioSource();
    _audio.Start(_audio.FadeIn(&voice, 0.2f));
    Wait(0.5);
    EXPECT_NEAR(voice.Volume(), 0.5, 0.05);
    Wait(0.6);
    EXPECT_EQ(voice.Volume(), 1);
    _audio.Start(_audio.FadeOut(&voice, 0.2f));
    Wait(0.1);
    EXPECT_NEAR(voice.Volume(), 0.5, 0.1);
    Wait(0.2);
    EXPECT_EQ(voice.Volume(), 1);
}
}
