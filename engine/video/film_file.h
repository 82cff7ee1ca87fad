#pragma once
#include <atomic>
#include <memory>
#include <string>
#include <vector>

struct AVDictionary;
struct AVFormatContext;
struct AVInputFormat;
struct AVPacket;
struct AVStream;

namespace engine {

struct FreePacket {
    void operator()(AVPacket* packet) const;
};
using Packet = std::unique_ptr<AVPacket, FreePacket>;

/// The largest pictures that a film may have. A decoder must keep several, and larger ones wouldn't fit into a tablet's
/// memory. The films that phones record have smaller ones.
constexpr int64_t MostFilmPixels = 4096 * 2304;

/// A film's file or stream: compressed pieces of pictures and sound, in turn. Times are seconds, beginning at 0.
class FilmFile {
public:
    FilmFile();
    ~FilmFile();

    // These may take long. They return 0, or one of FFmpeg's errors, which are negative.
    int Open(const std::string& address, int screenLines = 1080); // plays no version of a stream with more lines
    int OpenCamera(const std::string& device, int width, int height, int picturesPerSecond); // or a similar size
    int Read(Packet& packet);
    int Seek(double seconds);

    /// Lets another thread interrupt the calls above: while it is on, none of them waits, and one that waits already
    /// returns at once.
    void Interrupt(bool on) { _interrupted = on; }
    double SilentFor() const; // real seconds since the present call began

    bool IsSound(const Packet& packet) const; // if not, it belongs to the pictures
    const AVStream* StreamOf(int index) const;
    const AVStream* Pictures() const { return _qualities[_quality]._pictures; }
    const AVStream* Sound() const { return _qualities[_quality]._sound; } // null: a silent film
    double Length() const { return _length; }                             // 0: unknown
    double Start() const { return _start; }                               // the file's own time at its beginning

private:
    /// One version of the film. A file has only one; an adaptive stream has several, and can change after each packet
    /// to one that the network can carry.
    struct Quality {
        const AVStream* _pictures = nullptr;
        const AVStream* _sound = nullptr;
        int64_t _bitsPerSecond = 0;
    };
    void Begin();
    int LookInside();
    void FindQualities(int screenLines);
    void ChooseQuality();
    void Measure(int bytes);

    int Open(const std::string& address, const AVInputFormat* format, AVDictionary* options);

    AVFormatContext* _format = nullptr;
    std::vector<Quality> _qualities = {{}}; // the best first; they stay as they are once it is open
    std::atomic<size_t> _quality = 0;
    double _readSeconds = 0; // these two measure how fast the network is
    double _readBits = 0;
    double _length = 0;
    double _start = 0;
    std::atomic<bool> _interrupted = false;
    std::atomic<int64_t> _since = 0;
};

}
