#include "templates/reading_books/speaking/filming.h"
#include "engine/video/film_recorder.h"
#include "templates/reading_books/recording/voice_recorder.h"

namespace speaking {

namespace {

constexpr FilmSettings OfCamera{._width = Filming::Width,
                                ._height = Filming::Height,
                                ._framesPerSecond = 24,
                                ._bitsPerSecond = 1'000'000,
                                ._keyFrameEvery = 2,
                                ._soundRate = recording::VoiceRecorder::Frequency};

class CameraFilming final : public Filming {
public:
    explicit CameraFilming(const std::string& path) : _recorder(path, OfCamera) {}

    void AddPicture(PixelBox picture, double seconds) override
    {
        _recorder.AddPicture(std::move(picture._rgba), picture._width, picture._height, seconds);
    }
    void AddSound(std::vector<int16_t> samples) override { _recorder.AddSound(std::move(samples)); }
    Answer<bool> Finish() override
    {
        const std::string written = co_await _recorder.Finish();
        co_return !written.empty();
    }

private:
    FilmRecorder _recorder;
};

}

std::string Filming::Ending() { return ".mp4"; }
std::unique_ptr<Filming> Filming::Begin(const std::string& path) { return std::make_unique<CameraFilming>(path); }

}
