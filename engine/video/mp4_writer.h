#pragma once
#include <cstdint>
#include <string>
#include <vector>

struct AVCodecContext;
struct AVFormatContext;
struct AVFrame;
struct AVPacket;
struct AVStream;
struct SwsContext;

namespace engine {

struct FilmSettings {
    int _width = 640; // of the pictures; even numbers
    int _height = 480;
    int _framesPerSecond = 24; // only an estimate: AddPicture() is told the exact time of each picture
    int _bitsPerSecond = 1'000'000;
    int _keyFrameEvery = 2; // seconds
    int _soundRate = 0;     // 0: a silent film
    int _soundChannels = 1;
};

/// A film file, written piece by piece.
class Mp4Writer {
public:
    Mp4Writer(const std::string& path, const FilmSettings& settings);
    ~Mp4Writer();
    Mp4Writer(const Mp4Writer&) = delete;

    /// `rgba` begins with the picture's lowest row of pixels. The picture can have any size: it is scaled to fill the
    /// film, and what sticks out is cut off.
    void AddPicture(const uint8_t* rgba, int width, int height, double seconds);
    void AddSound(const std::vector<int16_t>& samples); // goes on where the last piece ended
    [[nodiscard]] bool Finish();                        // false: the file is useless

private:
    struct Track {
        AVCodecContext* _codec = nullptr;
        AVStream* _stream = nullptr;
        AVFrame* _frame = nullptr;
        int64_t _next = 0; // the earliest time for the next piece, in the codec's units
    };
    bool AddPictureTrack();
    bool AddSoundTrack();
    bool OpenTrack(Track& track, const char* encoder);
    void Write(Track& track, const AVFrame* frame); // null: writes the last frames
    void WriteSoundFrame(size_t count);

    FilmSettings _settings;
    AVFormatContext* _format = nullptr;
    AVPacket* _packet = nullptr;
    SwsContext* _converter = nullptr;
    Track _pictures, _sound;
    std::vector<int16_t> _waiting; // sound that doesn't fill a frame yet
    bool _ok = false;
};

}
