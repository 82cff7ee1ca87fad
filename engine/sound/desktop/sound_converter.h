#pragma once
#include "ffmpeg.h"
#include <vector>

namespace engine {

/// Converts decoded pieces to one rate, format and number of channels. If a recording was joined from two, its pieces
/// can differ in these.
template <class Value> // int16_t or float
class SoundConverter {
public:
    SoundConverter(int rate, int channels) : _rate(rate), _channels(channels) {}
    ~SoundConverter();
    SoundConverter(const SoundConverter&) = delete;

    /// Appends the piece's samples, one of each channel in turn; none if the meaning of its channels is unknown.
    void Add(const AVFrame& piece, std::vector<Value>& to);

private:
    bool IsFor(const AVFrame& piece) const;
    void BeginFor(const AVFrame& piece);
    void Convert(const uint8_t* const* samples, int count, std::vector<Value>& to);

    const int _rate, _channels;
    SwrContext* _converter = nullptr;
    AVChannelLayout _from{};
    int _fromRate = 0, _fromFormat = AV_SAMPLE_FMT_NONE;
};

}
