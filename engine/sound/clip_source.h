#pragma once
#include "clip.h"
#include <atomic>
#include <mutex>

namespace engine {

/// Returns true if a sound is as long as a tablet's memory allows: twelve minutes in stereo, or twice as long with one
/// channel. Decoding then stops, and the rest of the sound is left out.
inline bool IsFull(const Samples& samples) { return samples._values.size() >= 64 << 20; }

/// Reads a sound file: on a desktop any that FFmpeg knows, on a web page MP3, Ogg Vorbis and WAV. Returns null if it
/// holds no sound; then `error` says why.
std::shared_ptr<const Samples> Decode(std::string_view file, std::string& error);
/// Does the file play on a web page, too? Its first 64 bytes tell, whatever its name says.
bool PlaysEverywhere(std::string_view file);
void ReadOgg(std::string_view file, Samples& to); // leaves `to` empty if it can't be read
void KeepEqualChannelsOnce(Samples& samples);     // keeps one channel if both are equal, as they often are

/// Where the samples of a clip come from. The first thread that needs them decodes them; others wait for it.
struct ClipSource {
    std::string _file; // if empty, the sound is in _bytes
    std::string _bytes;

    std::mutex _decoding;
    std::atomic<bool> _loaded = false;
    std::atomic<bool> _begun = false;        // a helper thread was told to decode
    std::shared_ptr<const Samples> _samples; // null: the sound is broken
    std::string _error;

    bool _isPacked = false; // it is one of the app's own files, and can be decoded again
    std::atomic<uint64_t> _lastNeeded = 0;
    std::atomic<bool> _isSpeech = false; // only known once it is loaded
    static inline std::atomic<size_t> _packedBytes = 0;
    static inline std::atomic<uint64_t> _needs = 0;

    std::shared_ptr<const Samples> Get();
    void Unload();
    size_t Bytes() const;
};

}
