#pragma once
#include "ffmpeg.h"
#include <vector>

namespace engine {

/// Gives all decoded pieces of a sound the same sample rate, format and number of channels. The pieces can differ if
/// somebody has joined several recordings into one file.
template <class Value> // int16_t or float
class SoundConverter {
public:
    SoundConverter(int rate, int channels) : _rate(rate), _channels(channels) {}
    ~SoundConverter();
    SoundConverter(const SoundConverter&) = delete;

    /// Appends the piece's samples to `to`. With two channels, left and right samples take turns. A piece that can't be
    /// converted is left out.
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
