#pragma once
#include "clip.h"
#include <atomic>
#include <mutex>

namespace engine {

/// A tablet can't hold more: twelve minutes of stereo, twice as much with one channel. What is longer ends there.
inline bool IsFull(const Samples& samples) { return samples._values.size() >= 64 << 20; }

/// Reads a sound file: on a desktop any that FFmpeg knows, on a web page MP3, Ogg Vorbis and WAV. None when it holds no
/// sound; then `error` says why.
std::shared_ptr<const Samples> Decode(std::string_view file, std::string& error);
/// Also on a web page, whatever the file's name says. Its first 64 bytes tell.
bool PlaysEverywhere(std::string_view file);
void ReadOgg(std::string_view file, Samples& to); // leaves them empty if it can't
void KeepEqualChannelsOnce(Samples& samples);     // many recordings hold the same twice

/// Where the samples of a clip come from. Whoever needs them first decodes them; others wait for him.
struct ClipSource {
    std::string _file; // none: _bytes
    std::string _bytes;

    std::mutex _decoding;
    std::atomic<bool> _loaded = false;
    std::atomic<bool> _begun = false;        // a worker was told
    std::shared_ptr<const Samples> _samples; // none: broken
    std::string _error;

    bool _isPacked = false; // can be decoded again
    std::atomic<uint64_t> _lastNeeded = 0;
    std::atomic<bool> _isSpeech = false; // known when it is loaded
    static inline std::atomic<size_t> _packedBytes = 0;
    static inline std::atomic<uint64_t> _needs = 0;

    std::shared_ptr<const Samples> Get();
    void Unload();
    size_t Bytes() const;
};

}
