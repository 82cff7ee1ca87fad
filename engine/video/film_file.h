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

/// The largest number of pixels that each picture of a film may have. This is enough for 4K films. A decoder keeps
/// several pictures at once, and larger ones would take too much memory.
constexpr int64_t MostFilmPixels = 4096 * 2304;

/// A film's file or stream: compressed pieces of pictures and sound, in turn. Times are seconds, beginning at 0.
class FilmFile {
public:
    FilmFile();
    ~FilmFile();

    // These may take long. They return 0, or one of FFmpeg's errors, which are negative.
    // If a stream offers several sizes, Open() avoids those too large for a screen that is `screenLines` pixels high.
    // If a camera can't film in the given size, OpenCamera() uses a similar one.
    int Open(const std::string& address, int screenLines = 1080);
    int OpenCamera(const std::string& device, int width, int height, int picturesPerSecond);
    int Read(Packet& packet);
    int Seek(double seconds);

    /// After Interrupt(true), the functions above return at once instead of waiting. If another thread is already
    /// waiting in one of them, that call returns, too. Interrupt(false) ends this.
    void Interrupt(bool on) { _interrupted = on; }
    /// Returns how many seconds have passed since Open(), Read() or Seek() last began to wait for the file or the
    /// network. The number keeps growing after the wait has ended.
    double SecondsWaited() const;

    bool IsSound(const Packet& packet) const; // if not, it belongs to the pictures
    const AVStream* StreamOf(int index) const;
    const AVStream* Pictures() const { return _qualities[_quality]._pictures; }
    const AVStream* Sound() const { return _qualities[_quality]._sound; } // null: a silent film
    double Length() const { return _length; }                             // 0: unknown
    /// Returns the first time stamp in the file, in seconds, which isn't always 0. Subtract it from the file's other
    /// time stamps to get times that begin at 0.
    double Start() const { return _start; }

private:
    /// One version of the film. A file has only one version. An adaptive stream has several, and after each packet,
    /// FilmFile can switch to the version that suits the speed of the network.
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
    std::vector<Quality> _qualities = {{}}; // the best comes first; the list doesn't change after Open()
    std::atomic<size_t> _quality = 0;
    double _readSeconds = 0; // these two measure how fast the network is
    double _readBits = 0;
    double _length = 0;
    double _start = 0;
    std::atomic<bool> _interrupted = false;
    std::atomic<int64_t> _since = 0;
};

}
