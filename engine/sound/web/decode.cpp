#include "engine/sound/clip_source.h"
#include <algorithm>
#include <cstring>
#include <lame/lame.h>

namespace engine {

static uint8_t* Start(std::string_view file) { return reinterpret_cast<uint8_t*>(const_cast<char*>(file.data())); }

// ---- WAV, with 16 bits a sample ----

/// Reads a number of `size` bytes, whose lowest byte comes first. Returns 0 if `bytes` ends too early.
static uint32_t NumberAt(std::string_view bytes, size_t at, size_t size)
{
    uint32_t number = 0;
    if (at + size <= bytes.size())
        std::memcpy(&number, bytes.data() + at, size);
    return number;
}

static void ReadWav(std::string_view file, Samples& to)
{
    file.remove_prefix(std::min<size_t>(12, file.size()));
    while (file.size() >= 8) {
        const std::string_view chunk = file.substr(8, NumberAt(file, 4, 4));
        if (file.starts_with("fmt ") && NumberAt(chunk, 14, 2) == 16) {
            to._channels = int(NumberAt(chunk, 2, 2));
            to._rate = int(NumberAt(chunk, 4, 4));
        } else if (file.starts_with("data")) {
            to._values.resize(chunk.size() / 2);
            std::memcpy(to._values.data(), chunk.data(), to._values.size() * 2);
        }
        file.remove_prefix(std::min(file.size(), 8 + chunk.size() + chunk.size() % 2));
    }
}

// ---- MP3 ----

static std::string_view WithoutTitle(std::string_view file)
{
    if (!file.starts_with("ID3") || file.size() < 10)
        return file;
    size_t size = 0;
    for (const char sevenBits : file.substr(6, 4))
        size = size << 7 | (sevenBits & 127);
    return file.substr(std::min(file.size(), size + 10));
}

/// Removes the silence that the MP3 encoder has added before and after the sound. `before` and `after` count its
/// samples. Both are -1 if the file doesn't give them.
static void CutPadding(Samples& samples, int before, int after)
{
    constexpr int OfDecoder = 529;
    std::vector<int16_t>& values = samples._values;
    const auto valuesIn = [&](int count) {
        return std::min(values.size(), size_t(std::max(count, 0) * samples._channels));
    };
    if (before < 0)
        return;
    values.resize(values.size() - valuesIn(after - OfDecoder));
    values.erase(values.begin(), values.begin() + ptrdiff_t(valuesIn(before + OfDecoder)));
}

static void ReadMp3(std::string_view file, Samples& to)
{
    constexpr size_t Piece = 1024, LongestFrame = 1152;
    const hip_t decoder = hip_decode_init();
    mp3data_struct about{};
    short left[LongestFrame], right[LongestFrame];
    int before = -1, after = -1;
    // Each call decodes one frame. It returns no samples if it needs more of the file, or if the frame only describes
    // the file. So after the last piece, only two calls without samples show that everything has been read.
    for (int inVain = 0; !IsFull(to) && (!file.empty() || inVain < 2);) {
        const std::string_view piece = file.substr(0, inVain ? Piece : 0);
        file.remove_prefix(piece.size());
        const int count =
            hip_decode1_headersB(decoder, Start(piece), piece.size(), left, right, &about, &before, &after);
        inVain = count > 0 ? 0 : piece.empty() ? inVain + 1 : 1;
        if (count > 0 && !to._rate)
            to = {about.samplerate, about.stereo, {}};
        for (int i = 0; i < count; ++i) {
            to._values.push_back(left[i]);
            if (to._channels == 2)
                to._values.push_back(about.stereo == 2 ? right[i] : left[i]); // later frames may be mono
        }
    }
    hip_decode_exit(decoder);
    CutPadding(to, before, after);
}

std::shared_ptr<const Samples> Decode(std::string_view file, std::string& error)
{
    auto samples = std::make_shared<Samples>();
    const auto read = file.starts_with("RIFF") ? &ReadWav : file.starts_with("OggS") ? &ReadOgg : &ReadMp3;
    read(WithoutTitle(file), *samples);
    if (samples->_rate <= 0 || samples->_channels < 1 || samples->_channels > 2 || !samples->Count()) {
        error = "it is no MP3, Ogg Vorbis or WAV";
        return nullptr;
    }
    samples->_values.resize(samples->Count() * size_t(samples->_channels));
    KeepEqualChannelsOnce(*samples);
    samples->_values.shrink_to_fit();
    return samples;
}

}
