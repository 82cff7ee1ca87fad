#include "engine/video/film_decoder.h"
#include "engine/sound/desktop/ffmpeg.h"
#include "engine/sound/mixer.h"

namespace engine {

TrackDecoder::TrackDecoder(const FilmFile& file, const AVStream* stream)
    : _codec(Av().avcodec_alloc_context3(nullptr)), _frame(Av().av_frame_alloc()), _start(file.Start())
{
    Av().avcodec_parameters_to_context(_codec, stream->codecpar);
    _codec->pkt_timebase = stream->time_base;
    _codec->thread_count = stream->codecpar->codec_type == AVMEDIA_TYPE_VIDEO ? 2 : 1;
    Av().avcodec_open2(_codec, Av().avcodec_find_decoder(stream->codecpar->codec_id), nullptr);
}
TrackDecoder::~TrackDecoder()
{
    Av().av_frame_free(&_frame);
    Av().avcodec_free_context(&_codec);
}
void TrackDecoder::Send(const AVPacket* packet) { Av().avcodec_send_packet(_codec, packet); }
void TrackDecoder::Restart() { Av().avcodec_flush_buffers(_codec); }
bool TrackDecoder::Next() { return Av().avcodec_receive_frame(_codec, _frame) >= 0; }
double TrackDecoder::FrameTime(double otherwise) const
{
    const int64_t time = _frame->best_effort_timestamp;
    return time == AV_NOPTS_VALUE ? otherwise : double(time) * av_q2d(_codec->pkt_timebase) - _start;
}

PictureDecoder::~PictureDecoder() { Av().sws_freeContext(_converter); }

bool PictureDecoder::Next(FilmPicture& picture)
{
    if (!TrackDecoder::Next())
        return false;
    const int width = _frame->width, height = _frame->height, row = width * 4;
    _converter = Av().sws_getCachedContext(_converter, width, height, AVPixelFormat(_frame->format), width, height,
                                           AV_PIX_FMT_RGBA, SWS_BILINEAR, nullptr, nullptr, nullptr);
    picture._at = FrameTime(picture._at);
    picture._width = width;
    picture._height = height;
    picture._rgba.resize(size_t(row) * size_t(height));
    uint8_t* const top[] = {picture._rgba.data() + ptrdiff_t(row) * (height - 1), nullptr, nullptr, nullptr};
    const int down[] = {-row, 0, 0, 0};
    return Av().sws_scale(_converter, _frame->data, _frame->linesize, 0, height, top, down) > 0;
}

SoundDecoder::~SoundDecoder() { Av().swr_free(&_converter); }

bool SoundDecoder::Next(FilmSound& sound)
{
    if (!TrackDecoder::Next())
        return false;
    if (!_converter) {
        AVChannelLayout stereo{};
        Av().av_channel_layout_default(&stereo, 2);
        Av().swr_alloc_set_opts2(&_converter, &stereo, AV_SAMPLE_FMT_FLT, MixRate, &_frame->ch_layout,
                                 AVSampleFormat(_frame->format), _frame->sample_rate, 0, nullptr);
        Av().swr_init(_converter);
    }
    sound._at = FrameTime(sound._at);
    const int room = int(int64_t(_frame->nb_samples) * MixRate / _frame->sample_rate) + 64;
    sound._stereo.resize(size_t(room) * 2);
    auto* out = reinterpret_cast<uint8_t*>(sound._stereo.data());
    const int count = Av().swr_convert(_converter, &out, room, const_cast<const uint8_t**>(_frame->extended_data),
                                       _frame->nb_samples);
    sound._stereo.resize(size_t(count > 0 ? count : 0) * 2);
    return true;
}

}
