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

/// Base of the decoders for pictures and for sound.
class TrackDecoder {
public:
    TrackDecoder(const FilmFile& file, const AVStream* stream);
    virtual ~TrackDecoder();
    TrackDecoder(const TrackDecoder&) = delete;
    void Send(const AVPacket* packet); // send null after the last packet; then Next() gives the remaining frames
    void Restart();                    // call after a jump to another place

protected:
    bool Next(); // puts the next decoded frame into _frame; false: none is ready
    double FrameTime(double otherwise) const;

    AVCodecContext* _codec = nullptr;
    AVFrame* _frame = nullptr;

private:
    void Begin(const AVStream* stream);
    const FilmFile& _file;
    const AVStream* _stream = nullptr;
};

/// Decodes a film's pictures. They come out upright, in the proportions in which they are meant to be seen, and no
/// larger than a screen.
class PictureDecoder final : public TrackDecoder {
public:
    PictureDecoder(const FilmFile& file, const AVStream* stream);
    ~PictureDecoder() override;
    bool Next(FilmPicture& picture);

private:
    void FitConverter(int width, int height);
    CameraPose FramePose() const;

    CameraPose _pose;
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
