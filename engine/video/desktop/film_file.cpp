#include "engine/video/film_file.h"
#include "engine/sound/desktop/ffmpeg.h"
#include <algorithm>
#include <cstdlib>
#include <dlfcn.h>
#include <vector>
extern "C" {
#include <libavdevice/version.h>
}

namespace engine {

void FreePacket::operator()(AVPacket* packet) const { Av().av_packet_free(&packet); }

namespace {
int (*openPlainly)(AVFormatContext*, AVIOContext**, const char*, int, AVDictionary**);

/// Returns true if the server redirected from https to an address without encryption. Somebody between the server and
/// the app could then replace the film.
bool IsLedAstray(AVIOContext* io, std::string_view address)
{
    uint8_t* led = nullptr;
    if (!address.starts_with("https:") || Av().av_opt_get(io, "location", AV_OPT_SEARCH_CHILDREN, &led) < 0 || !led)
        return false;
    const bool isOpen = !std::string_view(reinterpret_cast<const char*>(led)).starts_with("https:");
    Av().av_freep(&led);
    return isOpen;
}

/// Opens an address, and makes FFmpeg check the server's certificate. FFmpeg calls this function for each piece of a
/// stream, too. It wouldn't pass on "tls_verify" to the pieces if only Open() set this option.
int OpenChecked(AVFormatContext* format, AVIOContext** io, const char* address, int flags, AVDictionary** options)
{
    AVDictionary* own = nullptr;
    AVDictionary** used = options ? options : &own;
    Av().av_dict_set(used, "tls_verify", "1", 0);
    const int result = openPlainly(format, io, address, flags, used);
    Av().av_dict_free(&own);
    if (result < 0 || !IsLedAstray(*io, address))
        return result;
    Av().avio_closep(io);
    return AVERROR(EACCES);
}
}

FilmFile::FilmFile() : _format(Av().avformat_alloc_context())
{
    Begin(); // SecondsWaited() counts from now, even if the thread that opens the file starts late
    Av().av_log_set_level(AV_LOG_QUIET);
    openPlainly = _format->io_open;
    _format->io_open = &OpenChecked;
    _format->interrupt_callback = {[](void* self) { return int(static_cast<FilmFile*>(self)->_interrupted); }, this};
}

FilmFile::~FilmFile() { Av().avformat_close_input(&_format); }

void FilmFile::Begin() { _since = Av().av_gettime_relative(); }
double FilmFile::SecondsWaited() const { return double(Av().av_gettime_relative() - _since) / 1e6; }

int FilmFile::Open(const std::string& address, int screenLines)
{
    AVDictionary* options = nullptr;
    Av().av_dict_set(&options, "rw_timeout", "60000000", 0); // microseconds: after a minute without data, reading fails
    Av().av_dict_set(&options, "reconnect", "1", 0);
    const int result = Open(address, nullptr, options);
    if (result < 0)
        return result;
    FindQualities(screenLines);
    if (_format->pb) // Seek() may have to connect again, perhaps while the network is bad
        Av().av_opt_set(_format->pb, "reconnect_on_network_error", "1", AV_OPT_SEARCH_CHILDREN);
    return result;
}

/// Loads FFmpeg's library for cameras when it is first needed: it brings some hundred others along, which would slow
/// down every start.
static bool LoadCameraLibrary()
{
    void* library = dlopen("libavdevice.so." AV_STRINGIFY(LIBAVDEVICE_VERSION_MAJOR), RTLD_LAZY);
    void* registerAll = library ? dlsym(library, "avdevice_register_all") : nullptr;
    if (registerAll)
        reinterpret_cast<void (*)()>(registerAll)();
    return registerAll;
}

int FilmFile::OpenCamera(const std::string& device, int width, int height, int picturesPerSecond)
{
    static const bool hasCameras = LoadCameraLibrary();
    if (!hasCameras)
        return AVERROR_DEMUXER_NOT_FOUND;
    AVDictionary* options = nullptr;
    Av().av_dict_set(&options, "video_size", (std::to_string(width) + "x" + std::to_string(height)).c_str(), 0);
    Av().av_dict_set_int(&options, "framerate", picturesPerSecond, 0);
    return Open(device, Av().av_find_input_format("v4l2"), options);
}

/// Finds out what the file's streams are, for which it decodes a little of each.
int FilmFile::LookInside()
{
    std::vector<AVDictionary*> limits(_format->nb_streams);
    for (AVDictionary*& limit : limits)
        Av().av_dict_set_int(&limit, "max_pixels", MostFilmPixels, 0);
    const int result = Av().avformat_find_stream_info(_format, limits.data());
    for (AVDictionary*& limit : limits)
        Av().av_dict_free(&limit);
    return result;
}

int FilmFile::Open(const std::string& address, const AVInputFormat* format, AVDictionary* options)
{
    Begin();
    int result = Av().avformat_open_input(&_format, address.c_str(), format, &options);
    Av().av_dict_free(&options);
    if (result >= 0)
        result = LookInside();
    if (result < 0)
        return result;

    const int pictures = Av().av_find_best_stream(_format, AVMEDIA_TYPE_VIDEO, -1, -1, nullptr, 0);
    const int sound = Av().av_find_best_stream(_format, AVMEDIA_TYPE_AUDIO, -1, -1, nullptr, 0);
    if (pictures < 0)
        return pictures;
    const AVStream* best = _format->streams[pictures];
    const int64_t pixels = int64_t(best->codecpar->width) * best->codecpar->height;
    if (pixels <= 0 || pixels > MostFilmPixels) // 0: it was too large for LookInside()
        return AVERROR_INVALIDDATA;
    _qualities = {{best, sound < 0 ? nullptr : _format->streams[sound], 0}};
    ChooseQuality();
    _length = _format->duration > 0 ? double(_format->duration) / AV_TIME_BASE : 0;
    _start = _format->start_time == AV_NOPTS_VALUE ? 0 : double(_format->start_time) / AV_TIME_BASE;
    return 0;
}

int FilmFile::Read(Packet& packet)
{
    for (;;) {
        packet.reset(Av().av_packet_alloc());
        Begin();
        const int result = Av().av_read_frame(_format, packet.get());
        if (result < 0)
            return result;
        Measure(packet->size);
        const AVStream* stream = StreamOf(packet->stream_index);
        if (stream == Pictures() || stream == Sound())
            return 0;
    }
}

bool FilmFile::IsSound(const Packet& packet) const
{
    return StreamOf(packet->stream_index)->codecpar->codec_type == AVMEDIA_TYPE_AUDIO;
}

// ---- qualities of an adaptive stream ----

/// The speed of the network when it was last measured, in bits per second. The first value is a speed that most schools
/// have.
static std::atomic<double> networkSpeed = 3e6;

void FilmFile::FindQualities(int screenLines)
{
    std::vector<Quality> found;
    for (unsigned i = 0; i < _format->nb_programs; ++i) {
        const AVProgram& program = *_format->programs[i];
        const AVDictionaryEntry* speed = Av().av_dict_get(program.metadata, "variant_bitrate", nullptr, 0);
        Quality quality{nullptr, nullptr, speed ? std::atoll(speed->value) : 0};
        for (unsigned n = 0; n < program.nb_stream_indexes; ++n) {
            const AVStream* stream = _format->streams[program.stream_index[n]];
            const bool isSound = stream->codecpar->codec_type == AVMEDIA_TYPE_AUDIO;
            if (isSound || stream->codecpar->codec_type == AVMEDIA_TYPE_VIDEO)
                (isSound ? quality._sound : quality._pictures) = stream;
        }
        if (quality._pictures && quality._bitsPerSecond > 0 && !quality._sound == !Sound())
            found.push_back(quality);
    }
    if (found.size() < 2)
        return;
    std::sort(found.begin(), found.end(),
              [](const Quality& a, const Quality& b) { return a._bitsPerSecond > b._bitsPerSecond; });
    const auto fits = [screenLines](const Quality& quality) {
        const AVCodecParameters& size = *quality._pictures->codecpar;
        return std::min(size.width, size.height) <= screenLines;
    };
    const auto first = std::find_if(found.begin(), found.end() - 1, fits);
    _qualities.assign(first, found.end());
    ChooseQuality();
}

void FilmFile::ChooseQuality()
{
    // The network must be this many times as fast as the film needs. Otherwise, each short delay would stall the film.
    constexpr double Reserve = 1.3;
    size_t chosen = 0;
    while (chosen + 1 < _qualities.size() && double(_qualities[chosen]._bitsPerSecond) * Reserve > networkSpeed)
        ++chosen;
    _quality = chosen;
    for (unsigned i = 0; i < _format->nb_streams; ++i) { // other languages and qualities needn't be fetched
        AVStream* stream = _format->streams[i];
        stream->discard = stream == Pictures() || stream == Sound() ? AVDISCARD_DEFAULT : AVDISCARD_ALL;
    }
}

void FilmFile::Measure(int bytes)
{
    constexpr double LongEnough = 0.5; // seconds of waiting
    if (_qualities.size() < 2)
        return;
    _readSeconds += SecondsWaited();
    _readBits += bytes * 8.0;
    if (_readSeconds < LongEnough)
        return;
    networkSpeed = _readBits / _readSeconds;
    _readSeconds = _readBits = 0;
    ChooseQuality();
}

const AVStream* FilmFile::StreamOf(int index) const
{
    for (const Quality& quality : _qualities)
        for (const AVStream* stream : {quality._pictures, quality._sound})
            if (stream && stream->index == index)
                return stream;
    return _format->streams[index];
}

int FilmFile::Seek(double seconds)
{
    Begin();
    // An interrupted read leaves its error behind, which would later be reported in place of the film's end.
    if (AVIOContext* io = _format->pb)
        io->error = io->eof_reached = 0;
    const auto to = int64_t((seconds + _start) * AV_TIME_BASE);
    return Av().avformat_seek_file(_format, -1, INT64_MIN, to, to, 0);
}

}
