#pragma once
#include "film_file.h"
#include <cstdint>
#include <vector>

struct AVCodecContext;
struct AVFrame;
struct SwrContext;
struct SwsContext;

namespace engine {

struct FilmPicture {
    double _at = 0;
    int _width = 0;
    int _height = 0;
    std::vector<uint8_t> _rgba; // rows from the lowest to the highest, as textures have them
};
struct FilmSound {
    double _at = 0;
    std::vector<float> _stereo; // at the mixer's rate
};

/// What both tracks share.
class TrackDecoder {
public:
    TrackDecoder(const FilmFile& file, const AVStream* stream);
    virtual ~TrackDecoder();
    TrackDecoder(const TrackDecoder&) = delete;
    void Send(const AVPacket* packet); // none: the end, the last ones come out
    void Restart();                    // after a jump

protected:
    bool Next(); // fills _frame
    double FrameTime(double otherwise) const;

    AVCodecContext* _codec = nullptr;
    AVFrame* _frame = nullptr;

private:
    double _start;
};

class PictureDecoder final : public TrackDecoder {
public:
    using TrackDecoder::TrackDecoder;
    ~PictureDecoder() override;
    bool Next(FilmPicture& picture);

private:
    SwsContext* _converter = nullptr;
};

class SoundDecoder final : public TrackDecoder {
public:
    using TrackDecoder::TrackDecoder;
    ~SoundDecoder() override;
    bool Next(FilmSound& sound);

private:
    SwrContext* _converter = nullptr;
};

}
