#include "card.h"
#include "clip_source.h"
#include "engine/core.h"
#include "engine/scene/data.h"
#include "engine/scene/game_settings.h"
#include "engine/scene/time.h"
#include "engine/scene/workers/workers.h"
#include "engine/scene/world.h"
#include "sound_group.h"
#include "speaker.h"
#include "speech.h"
#include <algorithm>
#include <cmath>
#include <fstream>
#include <gtest/gtest.h>
#include <random>
#include <thread>
#include <utility>

namespace {
struct Listener : Component {
    std::string _heard;
    void Hear(const Playing& playing, std::string name)
    {
        playing.Then(this, [this, name](SoundEnd end) {
            _heard += name + (end == SoundEnd::Ended    ? " ended, "
                              : end == SoundEnd::Failed ? " failed, "
                                                        : " stopped, ");
        });
    }
    Routine Wait(Ref<Speaker> speaker, Clip clip)
    {
        const SoundEnd end = co_await speaker->PlayClip(clip);
        _heard += end == SoundEnd::Stopped ? "awaited stop, " : "awaited end, ";
    }
    DESCRIBE(Listener, Component)
};
COMPONENT(Listener);

Clip Tone(double seconds, int rate = 44100, float level = 0.5f)
{
    Samples samples{rate, 1, {}};
    for (size_t i = 0; i < size_t(std::lround(seconds * rate)); ++i)
        samples._values.push_back(int16_t(level * 32767 * std::sin(double(i) * 2 * M_PI * 441 / rate)));
    return Clip::FromMemory(ToWav(samples)); // a WAV file isn't taken for speech, so several can be heard at once
}

struct SpeakerTest : testing::Test {
    Object& _root = Make("Game", &World::Root());
    Speaker& _speaker = Make("Speaker", &_root).Add<Speaker>();
    Listener& _listener = Make("Listener", &World::Root()).Add<Listener>();

    ~SpeakerTest() override
    {
        _root.Destroy();
        _listener.Destroy();
        Frames(2);
    }
    void Frames(int count)
    {
        for (int i = 0; i < count; ++i)
            World::Frame(1 / 60.0);
    }
    float Loudest() const
    {
        float loudest = 0;
        for (const float value : SoundCard::OfThisFrame())
            loudest = std::max(loudest, std::fabs(value));
        return loudest;
    }
};

TEST_F(SpeakerTest, EveryRequestReportsItsEndOnce)
{
    _listener.Hear(_speaker.PlayClip(Tone(0.1)), "whole");
    EXPECT_EQ(_listener._heard, "");
    Frames(10);
    _listener.Hear(_speaker.PlayClip(Clip()), "missing");
    _listener.Hear(_speaker.PlayClip(Clip::FromMemory("<html>not found</html>")), "broken");
    EXPECT_EQ(_listener._heard, "whole ended, ");
    Frames(2);
    _listener.Hear(_speaker.PlayClip(Tone(1)), "replaced");
    _listener.Hear(_speaker.PlayClip(Tone(1)), "stopped one");
    _speaker.Stop();
    Frames(2);
    Speaker& other = Make("Other", &_root).Add<Speaker>();
    _listener.Hear(other.PlayClip(Tone(1)), "destroyed");
    other.Destroy();
    Frames(90);
    EXPECT_EQ(_listener._heard, "whole ended, missing failed, broken failed, replaced stopped, stopped one stopped, "
                                "destroyed stopped, ");
}

TEST_F(SpeakerTest, AwaitedEnds)
{
    _listener.Start(_listener.Wait(&_speaker, Tone(0.1)));
    Frames(10);
    _listener.Start(_listener.Wait(&_speaker, Tone(0.1)));
    Frames(1);
    _speaker.Stop();
    Frames(1);
    _listener.Start(_listener.Wait(&_speaker, Clip()));
    Frames(2);
    EXPECT_EQ(_listener._heard, "awaited end, awaited stop, awaited end, ");
}

TEST_F(SpeakerTest, AClipOfASecondLastsSixtyFrames)
{
    Time::Scale = 0; // sound goes on by real time
    for (const int rate : {8000, 11025, 16000, 22050, 24000, 32000, 44100, 48000}) {
        _speaker.PlayClip(Tone(1, rate));
        int frames = 0;
        for (; _speaker.IsPlaying() && frames < 100; ++frames)
            Frames(1);
        EXPECT_EQ(frames, 60) << rate;
        EXPECT_EQ(_speaker.Position(), 0);
    }
    Time::Scale = 1;
}

TEST_F(SpeakerTest, PauseSeekAndLoop)
{
    _speaker.PlayClip(Tone(13));
    Frames(24);
    _speaker.Pause();
    Frames(30);
    EXPECT_FALSE(_speaker.IsPlaying());
    EXPECT_NEAR(_speaker.Position(), 0.4, 1e-4);
    _speaker.SetPosition(12.5);
    _speaker.Resume();
    Frames(6);
    EXPECT_NEAR(_speaker.Position(), 12.6, 1e-4);
    _speaker.SetLoop(true);
    Frames(30);
    EXPECT_NEAR(_speaker.Position(), 0.1, 1e-4);
    _speaker.SetLoop(false);
    Frames(13 * 60);
    EXPECT_FALSE(_speaker.IsPlaying());
}

TEST_F(SpeakerTest, HalfTheTempoLastsTwiceAsLongAtTheSamePitch)
{
    _speaker.SetTempo(0.5f);
    _speaker.PlayClip(Tone(1));
    int frames = 0, crossings = 0;
    for (float before = 0; _speaker.IsPlaying() && frames < 200; ++frames) {
        Frames(1);
        const std::vector<float>& heard = SoundCard::OfThisFrame();
        for (size_t i = 0; i < heard.size(); i += 2) {
            crossings += before < 0 && heard[i] >= 0;
            before = heard[i];
        }
    }
    EXPECT_EQ(frames, 120);
    EXPECT_NEAR(crossings, 882, 12);
}

TEST_F(SpeakerTest, AMutedGroupStillSpeaks)
{
    _root.Add<SoundGroup>().SetMuted(true);
    _speaker.PlayOnce(Tone(1));
    Frames(2);
    EXPECT_EQ(Loudest(), 0);
    _speaker.PlayOnce(Clip::FromSamples(*Tone(1).GetSamples()));
    Frames(2);
    EXPECT_GT(Loudest(), 0.4);
    _speaker.Stop();
    Frames(60); // sounds are softer for a moment after speech
}

TEST_F(SpeakerTest, AGamesGroupTakesLooseSpeakersAndLeavesOthersAlone)
{
    Object& lessons = Make("Lessons", &_root);
    lessons.Add<SoundGroup>();
    Speaker& voice = Make("Voice", &lessons).Add<Speaker>();
    const Object* game = Pack("TestGame", R"({ "SoundGroup": { "takesLoose": true } })");
    ASSERT_TRUE(game);
    SoundGroup& group = *Copy(*game, &_root).Get<SoundGroup>();

    group.SetMuted(true);
    _speaker.PlayClip(Tone(1));
    Frames(2);
    EXPECT_EQ(Loudest(), 0);
    EXPECT_TRUE(_speaker.IsPlaying());
    voice.PlayClip(Tone(1));
    Frames(2);
    EXPECT_GT(Loudest(), 0.4);

    group.SetMuted(false);
    voice.Stop();
    Frames(20); // it fades softly
    EXPECT_GT(Loudest(), 0.4);
    group.Pause();
    const float at = _speaker.Position();
    Frames(2);
    EXPECT_EQ(_speaker.Position(), at);

    group.Owner().Destroy(); // the game ends: a speaker in no group is heard again
    Frames(1);
    _speaker.PlayClip(Tone(1));
    Frames(2);
    EXPECT_GT(Loudest(), 0.4);
}

TEST_F(SpeakerTest, AHiddenSpeakerDiesAwaySoftly)
{
    _listener.Hear(_speaker.PlayClip(Tone(9)), "hidden");
    Frames(2);
    _speaker.Owner().Hide();
    EXPECT_FALSE(_speaker.IsPlaying());
    Frames(5);
    EXPECT_EQ(_listener._heard, "hidden stopped, ");
    EXPECT_GT(Loudest(), 0.2);
    Frames(12);
    EXPECT_EQ(Loudest(), 0);
    _listener.Hear(_speaker.Play(), "while hidden");
    Frames(1);
    EXPECT_EQ(_listener._heard, "hidden stopped, while hidden failed, ");
}

TEST_F(SpeakerTest, OneVoiceSpeaksAtATimeAndMusicIsSofterMeanwhile)
{
    auto& music = Make("Music", &_root).Add<Speaker>();
    music.SetLoop(true);
    music.PlayClip(Tone(1));
    Frames(2);
    EXPECT_NEAR(Loudest(), 0.5f, 0.01f);

    _speaker.Owner().Add<SoundGroup>().SetVolume(0); // only the music is to be measured
    auto& other = Make("Other", &_speaker.Owner()).Add<Speaker>();
    _listener.Hear(_speaker.PlayClip(Sound{"sounds/voice_library"}), "task");
    _listener.Hear(other.PlayOnce(Sound{"sounds/tap"}), "tap");
    Frames(30);
    EXPECT_EQ(_listener._heard, "tap ended, ");
    EXPECT_NEAR(Loudest(), 0.2f, 0.01f);
    _listener.Hear(other.PlayClip(Sound{"sounds/voice_games"}), "answer");
    Frames(3);
    EXPECT_EQ(_listener._heard, "tap ended, task stopped, ");
    EXPECT_FALSE(_speaker.IsPlaying());
    Frames(200);
    EXPECT_EQ(_listener._heard, "tap ended, task stopped, answer ended, ");
    EXPECT_NEAR(Loudest(), 0.5f, 0.01f);

    _listener._heard.clear();
    _listener.Hear(other.PlayClip(Sound{"sounds/voice_library"}), "paused");
    Frames(2);
    other.Pause();
    _listener.Hear(_speaker.PlayClip(Sound{"sounds/voice_games"}), "meanwhile");
    Frames(2);
    EXPECT_EQ(_listener._heard, "");
    other.Resume();
    Frames(3);
    EXPECT_EQ(_listener._heard, "meanwhile stopped, ")
        << "a voice that goes on after a pause stops the others, like a new one";
}

TEST_F(SpeakerTest, ASoundStartedByATapInVainCutsNobodyOff)
{
    const auto before = std::exchange(IsSaidInVain, [] { return true; });
    auto& other = Make("Other", &_root).Add<Speaker>();
    _speaker.PlayClip(Sound{"sounds/voice_library"});
    Frames(2);
    _listener.Hear(other.PlayClip(Sound{"sounds/voice_games"}), "word");
    Frames(3);
    EXPECT_EQ(_listener._heard, "word stopped, ");
    EXPECT_TRUE(_speaker.IsPlaying());
    _listener.Hear(_speaker.PlayClip(Sound{"sounds/voice_games"}), "its own");
    Frames(3);
    EXPECT_EQ(_listener._heard, "word stopped, its own stopped, ");
    EXPECT_TRUE(_speaker.IsPlaying());
    PlayAnyway(other, Sound{"sounds/voice_games"});
    Frames(3);
    EXPECT_FALSE(_speaker.IsPlaying());
    EXPECT_TRUE(other.IsPlaying());
    other.Stop();
    other.PlayClip(Sound{"sounds/voice_games"});
    Frames(3);
    EXPECT_TRUE(other.IsPlaying());
    const Object* popup = Pack("Popup", R"({ "Speaker": { "sound": "sounds/voice_games", "playWhenShown": true } })");
    const Object& shown = Copy(*popup, &_root);
    Frames(3);
    EXPECT_TRUE(shown.Get<Speaker>()->IsPlaying()) << "no tap has asked for it";
    IsSaidInVain = before;
}

TEST_F(SpeakerTest, ASentenceThatIsPlayedOnceCountsAsSpeech)
{
    _speaker.PlayOnce(Sound{"sounds/voice_games"});
    Frames(2);
    EXPECT_TRUE(DoesAnybodySpeak());
    _speaker.Stop();
    Frames(2);
    EXPECT_FALSE(DoesAnybodySpeak());
}

TEST_F(SpeakerTest, AGamesHostPutsTheGroupsBack)
{
    auto& group = Make("Lessons", &_root).Add<SoundGroup>();
    group.SetVolume(0.7f);
    GameSettings before;
    before.Note();
    group.SetVolume(0);
    group.Pause();
    before.Restore();
    EXPECT_EQ(group.Volume(), 0.7f);
    EXPECT_FALSE(group.IsPaused());
}

TEST_F(SpeakerTest, TheSpectrumTellsThePitchAndSilence)
{
    _speaker.PlayClip(Tone(0.1));
    Frames(2);
    const std::vector<float> spectrum = _speaker.Spectrum();
    // Each value covers 86 Hz, so the tone of 441 Hz is at index 5.
    EXPECT_EQ(std::max_element(spectrum.begin(), spectrum.end()) - spectrum.begin(), 5);
    Frames(10);
    EXPECT_EQ(_speaker.Spectrum(), std::vector<float>(256));
}

TEST_F(SpeakerTest, ManySoundsAtOnceStayInRange)
{
    for (int i = 0; i < 32; ++i)
        _speaker.PlayOnce(Tone(1, 44100, 1));
    for (int i = 0; i < 30; ++i) {
        Frames(1);
        EXPECT_LE(Loudest(), 0.8901f);
    }
    EXPECT_GT(Loudest(), 0.8);
}

TEST_F(SpeakerTest, ADelayedSentenceOfAPopupIsHeardWhileTheGameStandsStill)
{
    const Object* popup =
        Pack("LateBell", R"({ "Speaker": { "sound": "sounds/tap", "playWhenShown": true, "delay": 0.4 } })");
    Time::Scale = 0;
    const Speaker& speaker = *Copy(*popup, &_root).Get<Speaker>();
    Frames(12);
    EXPECT_FALSE(speaker.IsPlaying());
    Frames(14);
    EXPECT_TRUE(speaker.IsPlaying());
    Time::Scale = 1;
}

TEST_F(SpeakerTest, PackedSoundsPlayByTheirNames)
{
    const Object* bell = Pack("TestBell", R"({ "Speaker": { "sound": "sounds/tap", "playWhenShown": true } })");
    ASSERT_TRUE(bell);
    const Speaker& speaker = *Copy(*bell, &_root).Get<Speaker>();
    EXPECT_TRUE(speaker.IsPlaying());
    EXPECT_GT(speaker.GetClip().Seconds(), 0.05f) << speaker.GetClip().Error();
    Frames(2);
    EXPECT_GT(Loudest(), 0);
    Clip::DropUnused(); // leaves what plays
    Frames(2);
    EXPECT_TRUE(speaker.IsPlaying());
    Frames(100);
    while (Workers::AreBusy())
        std::this_thread::yield();
    Clip::DropUnused();
    EXPECT_FALSE(speaker.GetClip().IsLoaded());
    EXPECT_GT(speaker.GetClip().Seconds(), 0.05f);
}

TEST_F(SpeakerTest, ACardKeepsItsOwnTime)
{
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    ASSERT_TRUE(SoundCard::Open());
    _listener.Hear(_speaker.PlayClip(Tone(0.1)), "tone");
    _listener.Hear(_speaker.PlayOnce(Sound{"sounds/tap"}), "tap");
    for (int i = 0; i < 3000 && _speaker.IsPlaying(); ++i) {
        Frames(1); // much quicker than real time
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    Frames(2);
    SoundCard::Close();
    EXPECT_TRUE(_listener._heard == "tone ended, tap ended, " || _listener._heard == "tap ended, tone ended, ");
}

TEST(Clip, WavThereAndBack)
{
    const Samples samples{22050, 2, {1, -2, 300, -400, 32767, -32768}};
    const Clip clip = Clip::FromMemory(ToWav(samples));
    ASSERT_FALSE(clip.IsBroken()) << clip.Error();
    EXPECT_EQ(clip.GetSamples()->_values, samples._values);
    EXPECT_EQ(clip.GetSamples()->_rate, 22050);
    EXPECT_EQ(Clip().Seconds(), 0);
}

TEST(Clip, NothingDamagedOfAnOggFileIsRead)
{
    std::ifstream file(AssetPath("sounds/ding.ogg"), std::ios::binary);
    const std::string whole{std::istreambuf_iterator<char>(file), {}};
    const auto countOf = [](std::string_view bytes) {
        Samples samples;
        ReadOgg(bytes, samples);
        return samples._values.size();
    };
    ASSERT_GT(countOf(whole), 0u);
    EXPECT_LT(countOf(whole.substr(0, whole.size() - 1)), countOf(whole));
    std::minstd_rand chance;
    for (int i = 0; i < 500; ++i) {
        std::string damaged = whole;
        damaged[chance() % whole.size()] ^= char(1 + chance() % 255);
        ASSERT_LT(countOf(damaged), countOf(whole)) << i;
    }
}
}
