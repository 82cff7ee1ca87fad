#pragma once
#include "engine/draw/pictures/upright.h"
#include "engine/sound/desktop/sound_converter.h"
#include "engine/sound/mixer.h"
#include "film_file.h"
#include <cstdint>
#include <vector>

namespace engine {

struct FilmPicture : PixelBox {
    double _at = 0;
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
    void Begin(const AVStream* stream);
    const FilmFile& _file;
    const AVStream* _stream = nullptr;
};

/// Its pictures are upright and have the shape in which they are meant to be seen. They are no larger than a screen.
class PictureDecoder final : public TrackDecoder {
public:
    PictureDecoder(const FilmFile& file, const AVStream* stream);
    ~PictureDecoder() override;
    bool Next(FilmPicture& picture);

private:
    void FitConverter(int width, int height);
    Held FrameHeld() const;

    Held _held;
    SwsContext* _converter = nullptr;
    std::vector<uint8_t> _converted;
};

class SoundDecoder final : public TrackDecoder {
public:
    using TrackDecoder::TrackDecoder;
    bool Next(FilmSound& sound);

private:
    SoundConverter<float> _converter{MixRate, 2};
};

}
