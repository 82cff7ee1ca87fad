#pragma once
#include "clip.h"
#include <atomic>
#include <mutex>

namespace engine {

/// Returns true if a sound is as long as a tablet's memory allows: twelve minutes in stereo, or twice as long with one
/// channel. Decoding then stops, and the rest of the sound is left out.
inline bool IsFull(const Samples& samples) { return samples._values.size() >= 64 << 20; }

/// Decodes the content of a sound file. A desktop can decode all formats that FFmpeg knows, a web page only MP3, Ogg
/// Vorbis and WAV. If the file can't be decoded, this returns null and puts the reason into `error`.
std::shared_ptr<const Samples> Decode(std::string_view file, std::string& error);
/// Returns true if a sound file also plays on a web page. Pass the file's content: its first 64 bytes are enough.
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
