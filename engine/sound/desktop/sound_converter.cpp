#include "sound_converter.h"
#include <algorithm>
#include <type_traits>

namespace engine {

template <class Value>
SoundConverter<Value>::~SoundConverter()
{
    Av().swr_free(&_converter);
    Av().av_channel_layout_uninit(&_from);
}

template <class Value>
bool SoundConverter<Value>::IsFor(const AVFrame& piece) const
{
    return piece.sample_rate == _fromRate && piece.format == _fromFormat &&
           Av().av_channel_layout_compare(&piece.ch_layout, &_from) == 0;
}

template <class Value>
void SoundConverter<Value>::BeginFor(const AVFrame& piece)
{
    constexpr AVSampleFormat Format = std::is_same_v<Value, float> ? AV_SAMPLE_FMT_FLT : AV_SAMPLE_FMT_S16;
    Av().swr_free(&_converter);
    Av().av_channel_layout_copy(&_from, &piece.ch_layout);
    _fromRate = piece.sample_rate;
    _fromFormat = piece.format;
    if (_fromRate <= 0 || _rate <= 0)
        return;
    AVChannelLayout wanted{};
    Av().av_channel_layout_default(&wanted, _channels);
    Av().swr_alloc_set_opts2(&_converter, &wanted, Format, _rate, &_from, AVSampleFormat(_fromFormat), _fromRate, 0,
                             nullptr);
    if (!_converter || Av().swr_init(_converter) < 0)
        Av().swr_free(&_converter);
}

template <class Value>
void SoundConverter<Value>::Convert(const uint8_t* const* samples, int count, std::vector<Value>& to)
{
    const int room = _converter ? Av().swr_get_out_samples(_converter, count) : 0;
    if (room <= 0)
        return;
    const size_t before = to.size(), channels = size_t(_channels);
    to.resize(before + size_t(room) * channels);
    auto* out = reinterpret_cast<uint8_t*>(to.data() + before);
    const int got = Av().swr_convert(_converter, &out, room, const_cast<const uint8_t**>(samples), count);
    to.resize(before + size_t(std::max(got, 0)) * channels);
}

template <class Value>
void SoundConverter<Value>::Add(const AVFrame& piece, std::vector<Value>& to)
{
    if (!IsFor(piece)) {
        Convert(nullptr, 0, to); // what the old converter still holds
        BeginFor(piece);
    }
    Convert(piece.extended_data, piece.nb_samples, to);
}

template class SoundConverter<int16_t>;
template class SoundConverter<float>;

}
