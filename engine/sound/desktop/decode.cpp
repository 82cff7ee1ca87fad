#include "engine/sound/clip_source.h"
#include "engine/sound/desktop/sound_converter.h"
#include <algorithm>
#include <cstring>
#include <optional>

namespace engine {

namespace {
/// Lets FFmpeg read from memory.
struct MemoryFile {
    std::string_view _bytes;
    int64_t _at = 0;

    static int Read(void* self, uint8_t* to, int count)
    {
        auto& file = *static_cast<MemoryFile*>(self);
        const int64_t got = std::min<int64_t>(count, int64_t(file._bytes.size()) - file._at);
        if (got <= 0)
            return AVERROR_EOF;
        std::memcpy(to, file._bytes.data() + file._at, size_t(got));
        file._at += got;
        return int(got);
    }
    static int64_t Seek(void* self, int64_t offset, int whence)
    {
        auto& file = *static_cast<MemoryFile*>(self);
        const int64_t size = int64_t(file._bytes.size());
        if (whence == AVSEEK_SIZE)
            return size;
        whence &= ~AVSEEK_FORCE;
        const int64_t to = (whence == SEEK_SET ? 0 : whence == SEEK_CUR ? file._at : size) + offset;
        if (to < 0 || to > size)
            return AVERROR(EINVAL);
        return file._at = to;
    }
};

class Decoder {
public:
    explicit Decoder(std::string_view file) : _file{file} {}
    ~Decoder()
    {
        Av().av_packet_free(&_packet);
        Av().av_frame_free(&_frame);
        Av().avcodec_free_context(&_codec);
        Av().avformat_close_input(&_format);
        if (_io)
            Av().av_freep(&_io->buffer);
        Av().avio_context_free(&_io);
    }

    /// Returns FFmpeg's error number, or 0 and the samples in `to`.
    int Run(Samples& to)
    {
        if (const int error = Open(); error < 0)
            return error;
        while (!IsFull(to) && Av().av_read_frame(_format, _packet) >= 0) {
            if (_packet->stream_index == _stream) {
                Av().avcodec_send_packet(_codec, _packet); // a damaged packet is left out
                Take(to);
            }
            Av().av_packet_unref(_packet);
        }
        Av().avcodec_send_packet(_codec, nullptr);
        Take(to);
        return to._values.empty() ? AVERROR_INVALIDDATA : 0;
    }

private:
    int Open()
    {
        constexpr int Buffer = 32768;
        Av().av_log_set_level(AV_LOG_QUIET);
        _io = Av().avio_alloc_context(static_cast<uint8_t*>(Av().av_malloc(Buffer)), Buffer, 0, &_file,
                                      &MemoryFile::Read, nullptr, &MemoryFile::Seek);
        _format = Av().avformat_alloc_context();
        _format->pb = _io;
        if (const int error = Av().avformat_open_input(&_format, nullptr, nullptr, nullptr); error < 0)
            return error;
        if (const int error = Av().avformat_find_stream_info(_format, nullptr); error < 0)
            return error;
        const AVCodec* codec = nullptr;
        _stream = Av().av_find_best_stream(_format, AVMEDIA_TYPE_AUDIO, -1, -1, &codec, 0);
        if (_stream < 0)
            return _stream;
        _codec = Av().avcodec_alloc_context3(codec);
        Av().avcodec_parameters_to_context(_codec, _format->streams[_stream]->codecpar);
        _codec->pkt_timebase = _format->streams[_stream]->time_base; // FFmpeg needs this to cut the encoder's padding
        _packet = Av().av_packet_alloc();
        _frame = Av().av_frame_alloc();
        return Av().avcodec_open2(_codec, codec, nullptr);
    }

    void Take(Samples& to)
    {
        while (Av().avcodec_receive_frame(_codec, _frame) >= 0) {
            if (!_converter) { // all frames get the sample rate and channels of the first
                to._rate = _frame->sample_rate;
                to._channels = std::clamp(_frame->ch_layout.nb_channels, 1, 2);
                _converter.emplace(to._rate, to._channels);
            }
            _converter->Add(*_frame, to._values);
        }
    }

    MemoryFile _file;
    AVIOContext* _io = nullptr;
    AVFormatContext* _format = nullptr;
    AVCodecContext* _codec = nullptr;
    std::optional<SoundConverter<int16_t>> _converter;
    AVPacket* _packet = nullptr;
    AVFrame* _frame = nullptr;
    int _stream = -1;
};
}

std::shared_ptr<const Samples> Decode(std::string_view file, std::string& error)
{
    auto samples = std::make_shared<Samples>();
    if (file.starts_with("OggS")) // like the app's own sounds: FFmpeg needn't be loaded for these
        ReadOgg(file, *samples);
    if (samples->_channels > 2)
        *samples = {};
    if (const int code = samples->Count() ? 0 : Decoder(file).Run(*samples); code < 0) {
        char text[AV_ERROR_MAX_STRING_SIZE];
        Av().av_strerror(code, text, sizeof text);
        error = text;
        return nullptr;
    }
    KeepEqualChannelsOnce(*samples);
    samples->_values.shrink_to_fit();
    return samples;
}

}
