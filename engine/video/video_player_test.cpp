#include "engine/core.h"
#include "engine/net/test_server.h"
#include "engine/scene/screen.h"
#include "engine/scene/workers/workers.h"
#include "engine/scene/world.h"
#include "engine/sound/card.h"
#include "engine/sound/desktop/ffmpeg.h"
#include "engine/sound/test_media.h"
#include "engine/storage/files.h"
#include "film_file.h"
#include "film_recorder.h"
#include "video_player.h"
#include <array>
#include <cmath>
#include <filesystem>
#include <gtest/gtest.h>
#include <random>
#include <thread>
#include <unistd.h>

namespace {
constexpr int Width = 64, Height = 48, PicturesPerSecond = 10;

/// The upper half is red, the lower one grows brighter from beginning to end, and the sound has 441 Hz.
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
            sound[n] = int16_t(16000 * std::sin(2 * M_PI * 441 * double(n) / 44100));
        film.AddPicture(picture.data(), settings._width, settings._height, double(i) / PicturesPerSecond);
        film.AddSound(sound);
    }
    ASSERT_TRUE(film.Finish());
}

/// Makes a stream of the film: a list of pieces of one second.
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
    /// For films that come by the network, which takes real time.
    template <class F>
    void WaitFor(F isDone)
    {
        RunUntil([&] { return std::this_thread::sleep_for(std::chrono::milliseconds(1)), isDone(); }, 20000);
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
    WaitFor([&] { return Heard("stalled"); });
    isSilent = false;
    WaitFor([&] { return Heard("going on"); });
    EXPECT_EQ(_happened, "ready, first picture, stalled, going on");
    _player.Seek(4);
    WaitFor([&] { return Heard("seek done"); });
    EXPECT_NEAR(_player.Position(), 4, 0.1);
    EXPECT_NEAR(Brightness(), 64, 6);
    WaitFor([&] { return Heard("finished"); }); // on a busy machine it may stall again
    EXPECT_TRUE(_happened.starts_with("ready, first picture, stalled, going on, seek begun, seek done")) << _happened;
    EXPECT_EQ(_player.Buffered(), 1);
}

/// Answers with the rest of a file, from the byte that the request asks for. After a jump or a broken connection, the
/// player needs only this part.
std::string PartOf(const std::string& file, const TestServer::Request& request)
{
    const size_t asked = request._headers.find("bytes=");
    const size_t from = asked == std::string::npos ? 0 : std::strtoull(&request._headers[asked + 6], nullptr, 10);
    return TestServer::Answer(206, file.substr(from),
                              "Content-Range: bytes " + std::to_string(from) + "-" + std::to_string(file.size() - 1) +
                                  "/" + std::to_string(file.size()) + "\r\n");
}

/// The server breaks the first connection in the middle of the film, and doesn't answer the second request. The player
/// is therefore still waiting for data when the test jumps. The third request fails, too.
TEST_F(VideoPlayerTest, AJumpWhileTheFilmStillComesIsNoFault)
{
    constexpr double Length = 8;
    MakeFilm(_folder + "/film.mp4", Length);
    std::string film;
    ASSERT_TRUE(Files::Read("film.mp4", film));
    const std::vector<float> cases[] = {{0}, {1.5f}, {2, 1.5f, 1, 0.5f}, {4.5f}, {7.5f}, {Length}};
    for (const std::vector<float>& jumps : cases) {
        SCOPED_TRACE(testing::PrintToString(jumps));
        std::atomic<int> requests = 0;
        TestServer school([&](const TestServer::Request& request) {
            const std::string answer = PartOf(film, request);
            switch (++requests) {
            case 1: return answer.substr(0, answer.size() - film.size() / 2);
            case 2: school.WaitUntilClosed(); [[fallthrough]];
            case 3: return std::string();
            default: return answer;
            }
        });
        _happened.clear();
        _player.Open(school.Address("/film.mp4"));
        _player.Play();
        WaitFor([&] { return requests == 2 && _player.Position() > 2; });
        for (const float seconds : jumps)
            _player.Seek(seconds);
        _player.Pause();
        Frame();
        _player.Play();
        WaitFor([&] { return !_player.IsPlaying(); });
        Frame();
        EXPECT_NE(_happened.find("finished"), std::string::npos) << _happened;
        EXPECT_NEAR(_player.Position(), Length, 0.1);
        _player.Stop();
    }
}

TEST_F(VideoPlayerTest, PlaysInRealTimeWithAndWithoutACard)
{
    MakeFilm(_folder + "/film.mp4", 0.5);
    for (const char* card : {"none", "dummy"}) { // "none" first: SDL keeps a driver that works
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
        EXPECT_GT(pictures, 0) << card; // the film has five, but a busy machine skips some
        _happened.clear();
    }
}

TEST_F(VideoPlayerTest, AFilmThatCantBePlayedFails)
{
    MakeFilm(_folder + "/film.mp4", 4);
    std::string film;
    ASSERT_TRUE(Files::Read("film.mp4", film));
    ASSERT_TRUE(Files::Write("half.mp4", film.substr(0, film.size() / 2)));
    ASSERT_TRUE(Files::Write("text.mp4", "no film"));
    for (const char* name : {"text.mp4", "missing.mp4", "half.mp4"}) {
        _happened.clear();
        _player.Open(name);
        _player.Play();
        RunUntil([&] { return Heard("failed"); });
        EXPECT_LT(_player.Error(), 0) << name;
    }
    _player.Seek(0); // watching it again doesn't help
    RunUntil([&] { return Heard("seek done"); });
    RunUntil([&] { return Heard("failed"); });
}
TEST_F(VideoPlayerTest, DamagedFilmsEndOrFail)
{
    MakeFilm(_folder + "/whole.mp4", 2);
    std::string whole;
    ASSERT_TRUE(Files::Read("whole.mp4", whole));
    // The tables of times and sizes come before "mdat". Every second damaged byte is in this part of the file.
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

/// Writes into a film how the camera was held. Phones do the same, so that players can turn the picture upright.
void SayHowItWasHeld(const std::string& path, const std::array<int, 4>& matrix)
{
    std::string film;
    ASSERT_TRUE(Files::Read(path, film));
    size_t at = film.find("tkhd") + 44;
    for (const int number : {matrix[0], matrix[1], 0, matrix[2], matrix[3]}) // whole numbers, the highest byte first
        for (const int bits : {8, 0, -8, -16})
            film[at++] = bits < 0 ? '\0' : char(number >> bits);
    ASSERT_TRUE(Files::Write(path, film));
}

/// The kinds of films that schools use and phones make. If you meet a new kind, add a line. Each film is made from a
/// picture with four coloured corners: red and green above, blue and white below.
const struct OrdinaryFilm {
    const char* _size;
    int _width, _height;                     // as it is shown
    const char* _options = "";               // for the program that makes it
    std::array<int, 4> _held = {1, 0, 0, 1}; // the film's own matrix
    const char* _corners = "RGBW";           // as they are shown
} OrdinaryFilms[] = {
    {"426:240", 426, 240},
    {"1080:1920", 1080, 1920},
    {"360:640", 360, 640},
    {"854:480", 854, 480},
    {"202:360", 202, 360},
    {"1366:768", 1366, 768},
    {"34:18", 34, 18},
    {"2:2", 2, 2, "-pix_fmt yuv444p"},
    {"427:241", 427, 241, "-pix_fmt yuv444p"},
    {"321:17", 321, 17, "-pix_fmt yuv444p"},
    {"3840:2160", 1920, 1080},                     // more than a screen has
    {"720:576", 768, 576, "-aspect 4:3"},          // of a DVD: its pixels are wider than high
    {"640:360", 640, 360, "-pix_fmt yuvj420p"},    // with all 256 steps of brightness
    {"640:360", 640, 360, "-pix_fmt yuv420p10le"}, // with 1024 steps
    {"640:360", 640, 360, "-c:v mpeg4"},
    {"426:240", 426, 240, "-c:v mjpeg -pix_fmt yuvj444p"},
    {"640:360", 360, 640, "", {0, 1, -1, 0}, "BRWG"}, // phones held upright
    {"640:360", 360, 640, "", {0, -1, 1, 0}, "GWRB"},
    {"640:360", 640, 360, "", {-1, 0, 0, -1}, "WBGR"},
    {"426:240", 426, 240, "", {-1, 0, 0, 1}, "GRWB"}, // a mirror image
};

/// Returns the colours in the four corners, measured `inside` pixels away from the picture's edges.
std::string Corners(const Texture& picture, int inside)
{
    const int width = picture.Width(), height = picture.Height();
    const std::vector<uint8_t> pixels = picture.Pixels();
    std::string corners;
    for (const int y : {height - 1 - inside, inside})
        for (const int x : {inside, width - 1 - inside}) {
            const uint8_t* pixel = &pixels[(size_t(y) * size_t(width) + size_t(x)) * 4];
            const auto is = [pixel](int r, int g, int b) {
                return std::abs(pixel[0] - r) + std::abs(pixel[1] - g) + std::abs(pixel[2] - b) < 100;
            };
            corners += is(255, 0, 0) ? 'R' : is(0, 255, 0) ? 'G' : is(0, 0, 255) ? 'B' : is(255, 255, 255) ? 'W' : '?';
        }
    return corners;
}

TEST_F(VideoPlayerTest, OrdinaryFilmsPlayUprightInTheirColours)
{
    std::string arguments = "-f lavfi -i color=white:s=64x64:r=10:d=0.3,format=rgb24,drawbox=0:0:32:32:red:fill,"
                            "drawbox=32:0:32:32:0x00FF00:fill,drawbox=0:32:32:32:blue:fill";
    const auto pathOf = [&](const OrdinaryFilm& film) {
        return _folder + "/" + std::to_string(&film - OrdinaryFilms) + ".mp4";
    };
    for (const OrdinaryFilm& film : OrdinaryFilms)
        arguments += std::string(" -preset ultrafast -pix_fmt yuv420p -sws_flags neighbor -vf scale=") + film._size +
                     ",setsar=1 " + film._options + " " + pathOf(film);
    ASSERT_NO_FATAL_FAILURE(MakeMedia(arguments));
    for (const OrdinaryFilm& film : OrdinaryFilms) {
        SCOPED_TRACE(std::string(film._size) + " " + film._options + " " + film._corners);
        SayHowItWasHeld(pathOf(film), film._held);
        _happened.clear();
        _player.Open(pathOf(film));
        RunUntil([&] { return Heard("first picture"); });
        const Texture& picture = _player.Picture();
        ASSERT_EQ(picture.Width(), film._width);
        ASSERT_EQ(picture.Height(), film._height);
        EXPECT_EQ(Corners(picture, 0), film._corners);
        EXPECT_EQ(Corners(picture, std::min(film._width, film._height) / 4), film._corners);
        if (const char* folder = std::getenv("FILM_PICTURES")) // to look at them
            picture.Save(std::string(folder) + "/" + std::to_string(&film - OrdinaryFilms) + ".png");
        _player.Play();
        RunUntil([&] { return Heard("finished"); });
    }
}

TEST_F(VideoPlayerTest, TheSoundMayChangeOnItsWay)
{
    std::string arguments = "-f lavfi -i color=white:s=64x64:r=10:d=0.5 -f lavfi -i sine=441:r=48000:d=0.5";
    const std::string cases[] = {"-ac 2", "-ac 1", "-ac 6", "-ac 1 -ar 22050"}; // one after another
    for (size_t i = 0; i < std::size(cases); ++i)
        arguments += " -preset ultrafast -c:a aac " + cases[i] + " " + _folder + "/" + std::to_string(i) + ".ts";
    ASSERT_NO_FATAL_FAILURE(MakeMedia(arguments));
    std::string joined, part;
    for (size_t i = 0; i < std::size(cases); ++i) {
        ASSERT_TRUE(Files::Read(std::to_string(i) + ".ts", part));
        joined += part;
    }
    ASSERT_TRUE(Files::Write("joined.ts", joined));
    _player.Open("joined.ts");
    _player.Play();
    RunUntil([&] { return Heard("finished"); });
    EXPECT_EQ(_happened, "ready, first picture, finished");
}

TEST_F(VideoPlayerTest, AFilmThatNoTabletHoldsFails)
{
    ASSERT_NO_FATAL_FAILURE(
        MakeMedia("-f lavfi -i color=white:s=8000x6000:r=10:d=0.1 -c:v mjpeg " + _folder + "/vast.mov"));
    _player.Open("vast.mov");
    RunUntil([&] { return Heard("failed"); });
}

/// The stream has two qualities: a large red film and a small blue one.
TEST_F(VideoPlayerTest, AStreamsQualitySuitsScreenAndNetwork)
{
    std::string arguments;
    for (const char* film : {"blue:s=320x180", "red:s=1280x720"})
        arguments += std::string(" -f lavfi -i color=") + film + ":r=10:d=12";
    for (const char* film : {"0 -b:v 100k", "1 -b:v 1M"})
        arguments += std::string(" -map ") + film + " -preset ultrafast -pix_fmt yuv420p -g 10 -hls_time 1 " +
                     "-hls_playlist_type vod " + _folder + "/" + film[0] + ".m3u8";
    ASSERT_NO_FATAL_FAILURE(MakeMedia(arguments));
    ASSERT_TRUE(Files::Write("all.m3u8", "#EXTM3U\n#EXT-X-STREAM-INF:BANDWIDTH=200000,RESOLUTION=320x180\n0.m3u8\n"
                                         "#EXT-X-STREAM-INF:BANDWIDTH=2000000,RESOLUTION=1280x720\n1.m3u8\n"));
    std::atomic<int> late = 0; // ms
    TestServer school([&](const TestServer::Request& request) {
        if (request._path.ends_with(".ts"))
            std::this_thread::sleep_for(std::chrono::milliseconds(late));
        std::string file;
        return Files::Read(request._path.substr(1), file) ? TestServer::Answer(200, file) : TestServer::Answer(404, "");
    });
    const auto widthOnScreen = [&](int width, int height) {
        Screen::SetPixels(width, height);
        _happened.clear();
        _player.Open(school.Address("/all.m3u8"));
        RunUntil([&] { return Heard("first picture"); });
        return _player.Picture().Width();
    };
    EXPECT_EQ(widthOnScreen(800, 480), 320);
    late = 300;
    EXPECT_EQ(widthOnScreen(1280, 800), 1280);
    _player.Play();
    WaitFor([&] { return _player.Picture().Width() == 320; });
    EXPECT_LT(_player.Position(), 11);
    late = 0;
    WaitFor([&] { return Heard("finished"); });
}

TEST(Cameras, TheirLibraryIsLoadedAtFirstUse)
{
    EXPECT_EQ(FilmFile().OpenCamera("/no/such/camera", 640, 480, 24), AVERROR(ENOENT));
    EXPECT_TRUE(Av().av_find_input_format("v4l2"));
}

}
