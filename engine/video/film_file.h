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

/// More, and the pictures that a decoder must keep don't fit into a tablet. All that phones film is smaller.
constexpr int64_t MostFilmPixels = 4096 * 2304;

/// A film's file or stream: compressed pieces of its picture and its sound, in turn. Times begin at 0, in seconds.
class FilmFile {
public:
    FilmFile();
    ~FilmFile();

    // These may take long; they answer 0 or one of FFmpeg's errors, which are negative.
    int Open(const std::string& address, int screenLines = 1080); // an adaptive stream has no more than fit the screen
    int OpenCamera(const std::string& device, int width, int height, int picturesPerSecond); // or nearly so
    int Read(Packet& packet);
    int Seek(double seconds);

    /// From another thread: whoever waits in one of the above comes back at once, and nobody waits until it is lifted.
    void Interrupt(bool on) { _interrupted = on; }
    double SilentFor() const; // real seconds since the call under way began

    bool IsSound(const Packet& packet) const; // else it belongs to the pictures
    const AVStream* StreamOf(int index) const;
    const AVStream* Pictures() const { return _qualities[_quality]._pictures; }
    const AVStream* Sound() const { return _qualities[_quality]._sound; } // none: a silent film
    double Length() const { return _length; }                             // 0: unknown
    double Start() const { return _start; }                               // what the file's own times begin with

private:
    /// Of a file there is one. An adaptive stream changes between two packets to what the network can carry.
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
    double _readSeconds = 0; // of what is being measured
    double _readBits = 0;
    double _length = 0;
    double _start = 0;
    std::atomic<bool> _interrupted = false;
    std::atomic<int64_t> _since = 0;
};

}
