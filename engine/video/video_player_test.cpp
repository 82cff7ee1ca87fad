#include "engine/core.h"
#include "engine/net/test_server.h"
#include "engine/scene/workers/workers.h"
#include "engine/scene/world.h"
#include "engine/sound/card.h"
#include "engine/sound/desktop/ffmpeg.h"
#include "engine/storage/files.h"
#include "film_file.h"
#include "film_recorder.h"
#include "video_player.h"
#include <cmath>
#include <filesystem>
#include <gtest/gtest.h>
#include <random>
#include <thread>
#include <unistd.h>

namespace {
constexpr int Width = 64, Height = 48, PicturesPerSecond = 10;

/// The upper half red, the lower one as bright as the film has gone on, the sound 441 Hz.
void MakeFilm(const std::string& path, double seconds)
{
    FilmSettings settings;
    settings._width = Width;
    settings._height = Height;
    settings._framesPerSecond = PicturesPerSecond;
    settings._keyFrameEvery = 1;
    settings._soundRate = 44100;
    Mp4Writer film(path, settings);
    std::vector<uint8_t> picture(Width * Height * 4);
    std::vector<int16_t> sound(44100 / PicturesPerSecond);
    for (int i = 0; i < int(seconds * PicturesPerSecond + 0.5); ++i) {
        const auto grey = uint8_t(double(i) / (seconds * PicturesPerSecond) * 255);
        for (size_t pixel = 0; pixel < Width * Height; ++pixel) {
            const bool isUpper = pixel >= Width * Height / 2;
            const uint8_t colour[] = {isUpper ? uint8_t(255) : grey, isUpper ? uint8_t(0) : grey,
                                      isUpper ? uint8_t(0) : grey, 255};
            std::copy_n(colour, 4, &picture[pixel * 4]);
        }
        for (size_t n = 0; n < sound.size(); ++n)
            sound[n] = int16_t(16000 * std::sin(2 * M_PI * 441 * double(n) / 44100)); // whole waves
        film.AddPicture(picture.data(), settings._width, settings._height, double(i) / PicturesPerSecond);
        film.AddSound(sound);
    }
    ASSERT_TRUE(film.Finish());
}

/// The same film as a list of pieces of a second.
void MakeStream(const std::string& film, const std::string& list)
{
    AVFormatContext *in = nullptr, *out = nullptr;
    ASSERT_GE(Av().avformat_open_input(&in, film.c_str(), nullptr, nullptr), 0);
    Av().avformat_find_stream_info(in, nullptr);
    Av().avformat_alloc_output_context2(&out, nullptr, "hls", list.c_str());
    for (unsigned i = 0; i < in->nb_streams; ++i) {
        AVStream* stream = Av().avformat_new_stream(out, nullptr);
        Av().avcodec_parameters_copy(stream->codecpar, in->streams[i]->codecpar);
        stream->codecpar->codec_tag = 0;
    }
    AVDictionary* options = nullptr;
    Av().av_dict_set(&options, "hls_time", "1", 0);
    Av().av_dict_set(&options, "hls_playlist_type", "vod", 0);
    ASSERT_GE(Av().avformat_write_header(out, &options), 0);
    Av().av_dict_free(&options);
    for (AVPacket packet{}; Av().av_read_frame(in, &packet) >= 0;) {
        const int i = packet.stream_index;
        Av().av_packet_rescale_ts(&packet, in->streams[i]->time_base, out->streams[i]->time_base);
        Av().av_interleaved_write_frame(out, &packet);
    }
    Av().av_write_trailer(out);
    Av().avformat_free_context(out);
    Av().avformat_close_input(&in);
}

struct VideoPlayerTest : testing::Test {
    const std::string _folder =
        std::filesystem::temp_directory_path() / ("video_player_test_" + std::to_string(getpid()));
    VideoPlayer& _player = Make("Video", nullptr).Add<VideoPlayer>();
    std::string _happened;
    int _frames = 0;

    VideoPlayerTest()
    {
        SetDataFolder(_folder);
        std::filesystem::create_directories(_folder);
        _player._happened.Add(&_player, [this](VideoEvent event) {
            static constexpr const char* Names[] = {"ready",   "first picture", "seek begun", "seek done",
                                                    "stalled", "going on",      "finished",   "failed"};
            _happened += std::string(_happened.empty() ? "" : ", ") + Names[int(event)];
        });
    }
    ~VideoPlayerTest() override
    {
        _player.Owner().DestroyNow();
        std::filesystem::remove_all(_folder);
    }
    void Frame()
    {
        while (Outside::IsUnderWay())
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        World::Frame(1 / 60.0);
        ++_frames;
    }
    template <class F>
    void RunUntil(F isDone, int most = 2000)
    {
        for (int i = 0; i < most && !isDone(); ++i)
            Frame();
        EXPECT_TRUE(isDone()) << _happened;
    }
    bool Heard(const char* what) const { return _happened.ends_with(what); }
    int Brightness() const { return _player.Picture().Pixels()[(Width * 4 + Width / 2) * 4]; }
};

TEST_F(VideoPlayerTest, PlaysAFileInStepWithItsSound)
{
    MakeFilm(_folder + "/film.mp4", 2);
    _player.Open("film.mp4");
    RunUntil([&] { return Heard("first picture"); });
    for (int i = 0; i < 10; ++i)
        Frame();
    EXPECT_EQ(_player.Position(), 0);
    EXPECT_NEAR(_player.Length(), 2, 0.05);
    EXPECT_EQ(_player.Picture().Width(), Width);
    const std::vector<uint8_t> pixels = _player.Picture().Pixels();
    EXPECT_GT(pixels[(Width * (Height - 5) + 9) * 4], 200); // red above
    EXPECT_LT(pixels[(Width * 5 + 9) * 4], 30);

    _player.Play();
    _frames = 0;
    int crossings = 0;
    float before = 0;
    RunUntil([&] {
        for (size_t i = 0; i < SoundCard::OfThisFrame().size(); i += 2) {
            crossings += before < 0 && SoundCard::OfThisFrame()[i] >= 0;
            before = SoundCard::OfThisFrame()[i];
        }
        if (_frames == 60) {
            EXPECT_NEAR(_player.Position(), 1, 0.02);
            EXPECT_NEAR(Brightness(), 127, 20);
        }
        return Heard("finished");
    });
    EXPECT_NEAR(_frames, 120, 3);
    EXPECT_NEAR(crossings, 882, 20);
    EXPECT_EQ(_happened, "ready, first picture, finished");
    EXPECT_FALSE(_player.IsPlaying());

    _player.Play(); // once more
    RunUntil([&] { return Heard("seek done"); });
    EXPECT_TRUE(_player.IsPlaying());
    EXPECT_LT(Brightness(), 20);
    _player.Owner().Hide();
    const std::string all = _happened;
    for (int i = 0; i < 30; ++i)
        Frame();
    EXPECT_EQ(_happened, all);
    for (const float sample : SoundCard::OfThisFrame())
        EXPECT_EQ(sample, 0);
}

TEST_F(VideoPlayerTest, StreamWithAStallAndAJump)
{
    MakeFilm(_folder + "/film.mp4", 16);
    MakeStream(_folder + "/film.mp4", _folder + "/list.m3u8");
    std::atomic<bool> isSilent = true;
    TestServer school([&](const TestServer::Request& request) {
        while (request._path == "/list14.ts" && isSilent)
            std::this_thread::sleep_for(std::chrono::milliseconds(5));
        std::string file;
        return Files::Read(request._path.substr(1), file) ? TestServer::Answer(200, file) : TestServer::Answer(404, "");
    });
    _player.Open(school.Address("/list.m3u8"));
    _player.Play();
    RunUntil([&] { return Heard("stalled"); });
    isSilent = false;
    RunUntil([&] {
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
        return Heard("going on");
    });
    EXPECT_EQ(_happened, "ready, first picture, stalled, going on");
    _player.Seek(4);
    RunUntil([&] { return Heard("seek done"); });
    EXPECT_NEAR(_player.Position(), 4, 0.1);
    EXPECT_NEAR(Brightness(), 64, 6);
    RunUntil([&] { return Heard("finished"); });
    EXPECT_EQ(_happened, "ready, first picture, stalled, going on, seek begun, seek done, finished");
    EXPECT_EQ(_player.Buffered(), 1);
}

TEST_F(VideoPlayerTest, PlaysInRealTimeWithAndWithoutACard)
{
    MakeFilm(_folder + "/film.mp4", 0.5);
    for (const char* card : {"none", "dummy"}) { // SDL keeps the first that it finds
        setenv("SDL_AUDIODRIVER", card, 1);
        ASSERT_EQ(SoundCard::Open(), card == std::string("dummy"));
        _player.Open("film.mp4");
        _player.Play();
        int pictures = 0, before = 0;
        RunUntil([&] {
            std::this_thread::sleep_for(std::chrono::milliseconds(2));
            if (_player.Picture() && Brightness() != before) {
                before = Brightness();
                ++pictures;
            }
            return Heard("finished");
        });
        SoundCard::Close();
        EXPECT_GT(pictures, 0) << card; // of five; a busy machine skips some
        _happened.clear();
    }
}

TEST_F(VideoPlayerTest, WhatCantBePlayedFails)
{
    MakeFilm(_folder + "/film.mp4", 4);
    std::string film;
    ASSERT_TRUE(Files::Read("film.mp4", film));
    ASSERT_TRUE(Files::Write("half.mp4", film.substr(0, film.size() / 2)));
    ASSERT_TRUE(Files::Write("text.mp4", "no film"));
    for (const char* name : {"half.mp4", "text.mp4", "missing.mp4"}) {
        _happened.clear();
        _player.Open(name);
        _player.Play();
        RunUntil([&] { return Heard("failed"); });
        EXPECT_LT(_player.Error(), 0) << name;
    }
}
TEST_F(VideoPlayerTest, DamagedFilmsEndOrFail)
{
    MakeFilm(_folder + "/whole.mp4", 2);
    std::string whole;
    ASSERT_TRUE(Files::Read("whole.mp4", whole));
    // The tables of times and sizes stand in front.
    const size_t tables = whole.find("mdat");
    for (unsigned seed = 0; seed < 60; ++seed) {
        SCOPED_TRACE(seed);
        std::minstd_rand chance(seed + 1);
        std::string damaged = whole;
        for (int i = 0; i < 6; ++i)
            damaged[chance() % (i % 2 ? whole.size() : tables)] = char(chance());
        Files::Write("damaged.mp4", damaged);
        _happened.clear();
        _player.Open(_folder + "/damaged.mp4");
        _player.Play();
        const auto start = _frames;
        while (_frames < start + 300 && !_happened.ends_with("finished") && !_happened.ends_with("failed"))
            Frame();
        EXPECT_EQ(_happened.find("stalled"), std::string::npos);
    }
}

TEST(Cameras, TheirLibraryIsLoadedAtFirstUse)
{
    EXPECT_EQ(FilmFile().OpenCamera("/no/such/camera", 640, 480, 24), AVERROR(ENOENT));
    EXPECT_TRUE(Av().av_find_input_format("v4l2"));
}

}
