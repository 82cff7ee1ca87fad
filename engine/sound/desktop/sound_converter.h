#pragma once
#include "ffmpeg.h"
#include <vector>

namespace engine {

/// Makes decoded pieces alike. A recording may change its channels, rate and format on its way: two that were joined.
template <class Value> // int16_t or float
class SoundConverter {
public:
    SoundConverter(int rate, int channels) : _rate(rate), _channels(channels) {}
    ~SoundConverter();
    SoundConverter(const SoundConverter&) = delete;

    /// Appends its samples, all channels in turn; none if nobody knows what its channels are.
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
