#include "engine/video/film_decoder.h"
#include <algorithm>
#include <cmath>
#include <cstring>
#include <utility>

namespace engine {

TrackDecoder::TrackDecoder(const FilmFile& file, const AVStream* stream) : _frame(Av().av_frame_alloc()), _file(file)
{
    Begin(stream);
}
void TrackDecoder::Begin(const AVStream* stream)
{
    Av().avcodec_free_context(&_codec);
    _stream = stream;
    _codec = Av().avcodec_alloc_context3(nullptr);
    Av().avcodec_parameters_to_context(_codec, stream->codecpar);
    _codec->pkt_timebase = stream->time_base;
    _codec->max_pixels = MostFilmPixels; // later pictures of a film may be larger than the first one
    _codec->thread_count = stream->codecpar->codec_type == AVMEDIA_TYPE_VIDEO ? 2 : 1;
    Av().avcodec_open2(_codec, Av().avcodec_find_decoder(stream->codecpar->codec_id), nullptr);
}
TrackDecoder::~TrackDecoder()
{
    Av().av_frame_free(&_frame);
    Av().avcodec_free_context(&_codec);
}
void TrackDecoder::Send(const AVPacket* packet)
{
    if (const AVStream* stream = packet ? _file.StreamOf(packet->stream_index) : _stream; stream != _stream)
        Begin(stream); // another quality
    Av().avcodec_send_packet(_codec, packet);
}
void TrackDecoder::Restart() { Av().avcodec_flush_buffers(_codec); }
bool TrackDecoder::Next() { return Av().avcodec_receive_frame(_codec, _frame) >= 0; }
double TrackDecoder::FrameTime(double otherwise) const
{
    const int64_t time = _frame->best_effort_timestamp;
    return time == AV_NOPTS_VALUE ? otherwise : double(time) * av_q2d(_codec->pkt_timebase) - _file.Start();
}

// ---- pictures ----

static CameraPose PoseFrom(const uint8_t* sideData)
{
    if (!sideData)
        return {};
    // Gives a pixel's place on the screen: x = [0] * column + [3] * row, y = [1] * column + [4] * row.
    int32_t matrix[9];
    std::memcpy(matrix, sideData, sizeof matrix);
    const bool onItsSide = std::abs(int64_t(matrix[1])) > std::abs(int64_t(matrix[0]));
    return {onItsSide, matrix[onItsSide ? 3 : 0] < 0, matrix[onItsSide ? 1 : 4] < 0};
}

PictureDecoder::PictureDecoder(const FilmFile& file, const AVStream* stream)
    : TrackDecoder(file, stream),
      _pose(PoseFrom(Av().av_stream_get_side_data(stream, AV_PKT_DATA_DISPLAYMATRIX, nullptr)))
{}
PictureDecoder::~PictureDecoder() { Av().sws_freeContext(_converter); }

/// Returns how the camera was held. A film stores this once for all its pictures, a photo together with its picture.
CameraPose PictureDecoder::FramePose() const
{
    const AVFrameSideData* own = Av().av_frame_get_side_data(_frame, AV_FRAME_DATA_DISPLAYMATRIX);
    return own ? PoseFrom(own->data) : _pose;
}

void PictureDecoder::FitConverter(int width, int height)
{
    const AVFrame& from = *_frame;
    _converter = Av().sws_getCachedContext(_converter, from.width, from.height, AVPixelFormat(from.format), width,
                                           height, AV_PIX_FMT_RGBA, SWS_BILINEAR, nullptr, nullptr, nullptr);
    if (!_converter)
        return;
    // Films that don't say how they keep colours mostly do it as television does.
    const bool isLarge = from.height >= 720;
    const int colours = from.colorspace != AVCOL_SPC_UNSPECIFIED ? int(from.colorspace)
                        : isLarge                                ? int(SWS_CS_ITU709)
                                                                 : int(SWS_CS_ITU601);
    Av().sws_setColorspaceDetails(_converter, Av().sws_getCoefficients(colours), from.color_range == AVCOL_RANGE_JPEG,
                                  Av().sws_getCoefficients(SWS_CS_DEFAULT), 1, 0, 1 << 16, 1 << 16);
}

/// The size in which to show a frame. Some films have pixels that are wider than high; all are shrunk to fit a screen.
static std::pair<int, int> SizeToShow(const AVFrame& frame)
{
    constexpr double MostPixels = 1920 * 1080;
    const AVRational shape = frame.sample_aspect_ratio;
    const double wider = shape.num > 0 && shape.den > 0 ? std::clamp(av_q2d(shape), 0.25, 4.0) : 1;
    const double scale = std::min(1.0, std::sqrt(MostPixels / (frame.width * wider * frame.height)));
    const auto pixels = [scale](double length) { return std::max(1, int(std::lround(length * scale))); };
    return {pixels(frame.width * wider), pixels(frame.height)};
}

bool PictureDecoder::Next(FilmPicture& picture)
{
    if (!TrackDecoder::Next())
        return false;
    const auto [width, height] = SizeToShow(*_frame);
    FitConverter(width, height);
    // The converter writes many pixels at once, and so beyond the end of a row.
    constexpr int AtOnce = 64;
    const int row = (width + 2 * AtOnce - 1) / AtOnce * AtOnce * 4;
    _converted.resize(size_t(row) * size_t(height));
    uint8_t* const rows[] = {_converted.data(), nullptr, nullptr, nullptr};
    const int steps[] = {row, 0, 0, 0};
    if (!_converter || Av().sws_scale(_converter, _frame->data, _frame->linesize, 0, _frame->height, rows, steps) <= 0)
        return false;
    static_cast<PixelBox&>(picture) = Upright(_converted.data(), row, width, height, FramePose());
    picture._at = FrameTime(picture._at);
    return true;
}

// ---- sound ----

bool SoundDecoder::Next(FilmSound& sound)
{
    if (!TrackDecoder::Next())
        return false;
    sound._at = FrameTime(sound._at);
    sound._stereo.clear();
    _converter.Add(*_frame, sound._stereo);
    return true;
}

}
