#include "engine/video/mp4_writer.h"
#include "engine/sound/desktop/ffmpeg.h"
#include <algorithm>
#include <cmath>

namespace engine {

static constexpr int PictureTime = 90000; // the pictures' time stamps count in units of 1/90000 s

Mp4Writer::Mp4Writer(const std::string& path, const FilmSettings& settings)
    : _settings(settings), _packet(Av().av_packet_alloc())
{
    Av().av_log_set_level(AV_LOG_QUIET);
    _ok = Av().avformat_alloc_output_context2(&_format, nullptr, "mp4", path.c_str()) >= 0 && AddPictureTrack() &&
          (!settings._soundRate || AddSoundTrack()) && Av().avio_open(&_format->pb, path.c_str(), AVIO_FLAG_WRITE) >= 0;
    AVDictionary* options = nullptr;
    Av().av_dict_set(&options, "movflags", "faststart", 0); // it can be played while it arrives
    _ok = _ok && Av().avformat_write_header(_format, &options) >= 0;
    Av().av_dict_free(&options);
}

Mp4Writer::~Mp4Writer()
{
    for (Track* track : {&_pictures, &_sound}) {
        Av().av_frame_free(&track->_frame);
        Av().avcodec_free_context(&track->_codec);
    }
    Av().sws_freeContext(_converter);
    Av().av_packet_free(&_packet);
    if (_format)
        Av().avio_closep(&_format->pb);
    Av().avformat_free_context(_format);
}

bool Mp4Writer::OpenTrack(Track& track, const char* encoder)
{
    track._codec->flags |= AV_CODEC_FLAG_GLOBAL_HEADER;
    track._frame = Av().av_frame_alloc();
    track._stream = Av().avformat_new_stream(_format, nullptr);
    track._stream->time_base = track._codec->time_base;
    const AVCodec* codec = Av().avcodec_find_encoder_by_name(encoder);
    return codec && Av().avcodec_open2(track._codec, codec, nullptr) >= 0 &&
           Av().avcodec_parameters_from_context(track._stream->codecpar, track._codec) >= 0;
}

bool Mp4Writer::AddPictureTrack()
{
    const AVCodec* codec = Av().avcodec_find_encoder_by_name("libx264");
    if (!codec)
        return false;
    AVCodecContext& to = *(_pictures._codec = Av().avcodec_alloc_context3(codec));
    to.width = _settings._width;
    to.height = _settings._height;
    to.pix_fmt = AV_PIX_FMT_YUV420P;
    to.time_base = {1, PictureTime};
    to.framerate = {_settings._framesPerSecond, 1};
    to.gop_size = _settings._framesPerSecond * _settings._keyFrameEvery;
    to.bit_rate = _settings._bitsPerSecond;
    Av().av_opt_set(to.priv_data, "preset", "veryfast", 0);
    if (!OpenTrack(_pictures, "libx264"))
        return false;
    _pictures._frame->format = to.pix_fmt;
    _pictures._frame->width = to.width;
    _pictures._frame->height = to.height;
    return Av().av_frame_get_buffer(_pictures._frame, 0) >= 0;
}

bool Mp4Writer::AddSoundTrack()
{
    AVCodecContext& to = *(_sound._codec = Av().avcodec_alloc_context3(Av().avcodec_find_encoder_by_name("aac")));
    to.sample_rate = _settings._soundRate;
    to.sample_fmt = AV_SAMPLE_FMT_FLTP;
    Av().av_channel_layout_default(&to.ch_layout, _settings._soundChannels);
    to.time_base = {1, _settings._soundRate};
    to.bit_rate = 64000 * _settings._soundChannels;
    if (!OpenTrack(_sound, "aac"))
        return false;
    _sound._frame->format = to.sample_fmt;
    _sound._frame->nb_samples = to.frame_size;
    _sound._frame->sample_rate = to.sample_rate;
    Av().av_channel_layout_copy(&_sound._frame->ch_layout, &to.ch_layout);
    return Av().av_frame_get_buffer(_sound._frame, 0) >= 0;
}

void Mp4Writer::Write(Track& track, const AVFrame* frame)
{
    if (!_ok || !track._codec)
        return;
    Av().avcodec_send_frame(track._codec, frame);
    while (Av().avcodec_receive_packet(track._codec, _packet) >= 0) {
        _packet->stream_index = track._stream->index;
        Av().av_packet_rescale_ts(_packet, track._codec->time_base, track._stream->time_base);
        _ok = _ok && Av().av_interleaved_write_frame(_format, _packet) >= 0;
    }
}

void Mp4Writer::AddPicture(const uint8_t* rgba, int width, int height, double seconds)
{
    if (!_ok)
        return;
    AVFrame& frame = *_pictures._frame;
    const int keptWidth = std::clamp(height * frame.width / frame.height, 1, width);
    const int keptHeight = std::clamp(width * frame.height / frame.width, 1, height);
    _converter = Av().sws_getCachedContext(_converter, keptWidth, keptHeight, AV_PIX_FMT_RGBA, frame.width,
                                           frame.height, AV_PIX_FMT_YUV420P, SWS_BILINEAR, nullptr, nullptr, nullptr);
    if (!_converter)
        return;
    const ptrdiff_t topRow = (height + keptHeight) / 2 - 1, left = (width - keptWidth) / 2;
    const uint8_t* const top[] = {rgba + (topRow * width + left) * 4, nullptr, nullptr, nullptr};
    const int down[] = {-width * 4, 0, 0, 0};
    Av().av_frame_make_writable(&frame);
    Av().sws_scale(_converter, top, down, 0, keptHeight, frame.data, frame.linesize);
    frame.pts = std::max<int64_t>(_pictures._next, std::llround(seconds * PictureTime));
    _pictures._next = frame.pts + 1; // two pictures never share a time
    Write(_pictures, &frame);
}

void Mp4Writer::AddSound(const std::vector<int16_t>& samples)
{
    if (!_ok || !_sound._codec)
        return;
    _waiting.insert(_waiting.end(), samples.begin(), samples.end());
    const auto whole = size_t(_sound._codec->frame_size);
    while (_waiting.size() >= whole * size_t(_settings._soundChannels))
        WriteSoundFrame(whole);
}

void Mp4Writer::WriteSoundFrame(size_t count)
{
    AVFrame& frame = *_sound._frame;
    const auto channels = size_t(_settings._soundChannels);
    Av().av_frame_make_writable(&frame);
    frame.nb_samples = int(count);
    for (size_t channel = 0; channel < channels; ++channel) {
        auto* to = reinterpret_cast<float*>(frame.data[channel]);
        for (size_t i = 0; i < count; ++i)
            to[i] = float(_waiting[i * channels + channel]) / 32768;
    }
    _waiting.erase(_waiting.begin(), _waiting.begin() + ptrdiff_t(count * channels));
    frame.pts = _sound._next;
    _sound._next += int64_t(count);
    Write(_sound, &frame);
}

bool Mp4Writer::Finish()
{
    if (!_ok || !_pictures._next)
        return false;
    if (!_waiting.empty())
        WriteSoundFrame(_waiting.size() / size_t(_settings._soundChannels));
    Write(_pictures, nullptr);
    Write(_sound, nullptr);
    return _ok && Av().av_write_trailer(_format) >= 0;
}

}
