#include "code_scanner.h"
#include "device_camera.h"
#include "engine/core.h"
#include "engine/scene/workers/stepped_clock.h"
#include "engine/scene/workers/workers.h"
#include "engine/scene/world.h"
#include "engine/storage/files.h"
#include "engine/video/film_recorder.h"
#include "microphone.h"
#include "mp3.h"
#include <ZXing/BarcodeFormat.h>
#include <ZXing/BitMatrix.h>
#include <ZXing/MultiFormatWriter.h>
#include <cmath>
#include <filesystem>
#include <gtest/gtest.h>
#include <thread>
#include <unistd.h>

namespace {
Samples Tone(double seconds, int rate)
{
    Samples samples{rate, 1, {}};
    for (int i = 0; i < int(seconds * rate); ++i)
        samples._values.push_back(int16_t(16000 * std::sin(2 * M_PI * 441 * i / rate)));
    return samples;
}
int Waves(const Samples& samples)
{
    int count = 0;
    for (size_t i = 1; i < samples._values.size(); ++i)
        count += samples._values[i - 1] < 0 && samples._values[i] >= 0;
    return count;
}

Texture QrPicture(const std::string& text)
{
    const auto code = ZXing::MultiFormatWriter(ZXing::BarcodeFormat::QRCode).setMargin(4).encode(text, 240, 240);
    std::vector<uint8_t> pixels;
    for (int y = code.height(); y-- > 0;) // the lowest row first
        for (int x = 0; x < code.width(); ++x)
            pixels.insert(pixels.end(), {uint8_t(code.get(x, y) ? 0 : 255), uint8_t(code.get(x, y) ? 0 : 255),
                                         uint8_t(code.get(x, y) ? 0 : 255), 255});
    return Texture::FromPixels(code.width(), code.height(), pixels.data());
}

struct CaptureTest : testing::Test {
    const std::string _folder = std::filesystem::temp_directory_path() / ("capture_test_" + std::to_string(getpid()));
    Object& _object = Make("Capture", nullptr);
    DeviceCamera& _camera = _object.Add<DeviceCamera>();
    CodeScanner& _scanner = _object.Add<CodeScanner>();

    CaptureTest() { SetDataFolder(_folder); }
    ~CaptureTest() override
    {
        _object.DestroyNow();
        Microphone::End();
        Microphone::UseFile("");
        DeviceCamera::UseFiles({});
        std::filesystem::remove_all(_folder);
    }
    static void Frames(int count)
    {
        for (int i = 0; i < count; ++i) {
            World::Frame(1 / 60.0);
            while (Workers::AreBusy())
                std::this_thread::yield();
        }
    }
};

Routine Convert(std::string file, bool* done) { *done = co_await WriteMp3Beside(file); }

TEST_F(CaptureTest, AVoiceBecomesAnMp3OfTheSameLengthAndPitch)
{
    ASSERT_TRUE(Files::Write("tone.wav", ToWav(Tone(3, 48000))));
    Microphone::UseFile("tone.wav");
    EXPECT_EQ(Microphone::Devices().size(), 1u);
    ASSERT_TRUE(Microphone::Begin(3));
    Frames(60);
    EXPECT_EQ(Microphone::Position(), 44100);
    EXPECT_EQ(Microphone::TakeNew().size(), 44100u);
    Frames(200);
    EXPECT_EQ(Microphone::TakeNew().size(), 88200u);
    Microphone::End();
    const Samples recorded = Microphone::Recorded();
    EXPECT_EQ(recorded.Seconds(), 3);

    ASSERT_TRUE(Files::Write("voice.wav", ToWav(recorded)));
    bool done = false;
    _camera.Start(Convert("voice.wav", &done));
    Frames(3);
    EXPECT_TRUE(done);
    EXPECT_NEAR(double(Files::Size("voice.mp3")), 48000, 16000); // 128,000 bits a second at most
    const auto mp3 = Clip::FromFile("voice.mp3").GetSamples();
    ASSERT_TRUE(mp3);
    EXPECT_EQ(mp3->Count(), recorded.Count());
    EXPECT_NEAR(Waves(*mp3), 3 * 441, 2);
}

TEST_F(CaptureTest, OneCodeForEachBeginning)
{
    std::filesystem::create_directories(_folder);
    ASSERT_TRUE(QrPicture("https://school.example/login?code=12").Save(_folder + "/code.png"));
    DeviceCamera::UseFiles({_folder + "/code.png"});
    std::vector<std::string> found;
    _scanner._found.Add(&_scanner, [&](std::string_view text) { found.emplace_back(text); });

    for (size_t round = 1; round < 3; ++round) {
        ASSERT_TRUE(_camera.Begin());
        _scanner.Begin();
        Frames(30);
        EXPECT_EQ(found, std::vector<std::string>(round, "https://school.example/login?code=12"));
    }
    _camera.Begin();
    _scanner.Begin();
    World::Frame(1 / 60.0);
    _scanner.End();
    Frames(30);
    EXPECT_EQ(found.size(), 2u);
}

Routine Finish(FilmRecorder* recorder, std::string* path) { *path = co_await recorder->Finish(); }

TEST_F(CaptureTest, TheRecorderFilmsWhatTheCameraSees)
{
    std::filesystem::create_directories(_folder);
    ASSERT_TRUE(QrPicture("film").Save(_folder + "/code.png"));
    DeviceCamera::UseFiles({_folder + "/code.png"});
    ASSERT_TRUE(_camera.Begin());
    Frames(1);
    ASSERT_TRUE(_camera.IsNewPicture());

    FilmSettings settings;
    settings._width = 320; // cameras choose their own size
    settings._height = 300;
    FilmRecorder recorder("film.mp4", settings);
    for (int i = 0; i < 24; ++i)
        recorder.AddPicture(_camera.Pixels(), _camera.Width(), _camera.Height(), i / 24.0);
    std::string path = "not yet";
    _scanner.Start(Finish(&recorder, &path));
    while (path == "not yet")
        SteppedClock::Step();
    ASSERT_EQ(path, "film.mp4");

    DeviceCamera::UseFiles({_folder + "/film.mp4"});
    std::string found;
    _scanner._found.Add(&_scanner, [&](std::string_view text) { found = text; });
    _camera.Begin();
    _scanner.Begin();
    Frames(30);
    EXPECT_EQ(found, "film");
}

TEST_F(CaptureTest, WithoutDevicesThereIsAnAnswer)
{
    DeviceCamera::UseFiles({"/missing.png"});
    EXPECT_FALSE(_camera.Begin(0));
    DeviceCamera::UseFiles({"/dev/null"});
    EXPECT_FALSE(_camera.Begin(1));
    EXPECT_TRUE(_camera.Begin(0)); // it can be opened, but gives no picture
    Frames(5);
    EXPECT_FALSE(_camera.Picture());
    _object.Hide();
    EXPECT_FALSE(_camera.Begin(0));
}
}
