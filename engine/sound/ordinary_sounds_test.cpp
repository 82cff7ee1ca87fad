#include "clip.h"
#include "test_media.h"
#include <array>
#include <cmath>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <unistd.h>

namespace engine {
namespace {

/// What schools and phones have. If you meet a new oddity, add a line. All are half a second of 441 Hz.
const struct OrdinarySound {
    const char* _file;
    const char* _options = ""; // for the program that makes it
} OrdinarySounds[] = {
    {"phone.wav", "-ar 8000 -ac 1"},
    {"studio.wav", "-ar 96000 -ac 2 -c:a pcm_s24le"},
    {"floats.wav", "-ar 48000 -ac 2 -c:a pcm_f32le"},
    {"old.wav", "-ar 11025 -ac 1 -c:a pcm_u8"},
    {"cinema.wav", "-ar 48000 -ac 6"},
    {"mono.mp3", "-ar 44100 -ac 1"},
    {"stereo.mp3", "-ar 44100 -ac 2"},
    {"slow.mp3", "-ar 22050 -ac 1"},
    {"phone.m4a", "-ar 48000 -ac 1 -c:a aac"},
    {"cinema.m4a", "-ar 48000 -ac 8 -c:a aac"},
    {"mono.aac", "-ar 44100 -ac 1 -c:a aac"},
    {"stereo.aac", "-ar 44100 -ac 2 -c:a aac"},
    {"other.aac", "-ar 32000 -ac 2 -c:a aac"},
    {"mono.ogg", "-ar 44100 -ac 1 -c:a libvorbis"},
    {"stereo.ogg", "-ar 44100 -ac 2 -c:a libvorbis"},
    {"cinema.ogg", "-ar 48000 -ac 6 -c:a libvorbis"},
    {"speech.opus", "-ar 48000 -ac 1 -c:a libopus"},
    {"stereo.flac", "-ar 44100 -ac 2"},
};
/// Recordings whose bytes were simply joined.
constexpr std::array<const char*, 2> Joined[] = {
    {"stereo.aac", "mono.aac"}, {"mono.aac", "stereo.aac"}, {"stereo.aac", "other.aac"}, {"stereo.mp3", "mono.mp3"},
    {"mono.mp3", "stereo.mp3"}, {"mono.mp3", "slow.mp3"},   {"stereo.ogg", "mono.ogg"},  {"mono.ogg", "stereo.ogg"},
};

struct Sounds : testing::Test {
    const std::string _folder =
        std::filesystem::temp_directory_path() / ("ordinary_sounds_test_" + std::to_string(getpid())) / "";
    Sounds() { std::filesystem::create_directories(_folder); }
    ~Sounds() override { std::filesystem::remove_all(_folder); }

    std::string Bytes(const char* name) const
    {
        std::ifstream file(_folder + name, std::ios::binary);
        return {std::istreambuf_iterator<char>(file), {}};
    }
};

void ExpectTone(const Clip& clip, double seconds)
{
    const auto samples = clip.GetSamples();
    ASSERT_TRUE(samples) << clip.Error();
    EXPECT_NEAR(samples->Seconds(), seconds, 0.12); // some encoders put silence around it
    int waves = 0;
    bool isLow = false;
    for (size_t i = 0; i < samples->_values.size(); i += size_t(samples->_channels)) {
        const int value = samples->_values[i];
        waves += isLow && value > 500;
        isLow = value < -500 || (isLow && value <= 500);
    }
    EXPECT_NEAR(waves, 441 * seconds, 8);
}

TEST_F(Sounds, OrdinaryOnesPlayAlsoJoined)
{
    std::string arguments = "-f lavfi -i sine=441:r=48000:d=0.5";
    for (const OrdinarySound& sound : OrdinarySounds)
        arguments += std::string(" ") + sound._options + " " + _folder + sound._file;
    ASSERT_NO_FATAL_FAILURE(MakeMedia(arguments));
    for (const OrdinarySound& sound : OrdinarySounds) {
        SCOPED_TRACE(sound._file);
        ExpectTone(Clip::FromFile(_folder + sound._file), 0.5);
    }
    for (const auto& [first, second] : Joined) {
        SCOPED_TRACE(std::string(first) + " and " + second);
        ExpectTone(Clip::FromMemory(Bytes(first) + Bytes(second)), 1);
    }
}

TEST_F(Sounds, ASmallFileOfVeryLongSilenceFillsNoTablet)
{
    ASSERT_NO_FATAL_FAILURE(
        MakeMedia("-f lavfi -i anullsrc=r=96000:cl=stereo -t 360 -compression_level 0 " + _folder + "silence.flac"));
    EXPECT_LT(Bytes("silence.flac").size(), 300'000u);
    EXPECT_NEAR(Clip::FromFile(_folder + "silence.flac").Seconds(), 350, 1);
}

TEST_F(Sounds, VeryManyChannelsAreNoSound)
{
    EXPECT_TRUE(Clip::FromMemory(ToWav({8000, 255, std::vector<int16_t>(255 * 800, 9)})).IsBroken());
}

}
}
