#include "clip_reader.h"
#include <algorithm>
#include <cmath>

namespace engine {

static float Cubic(float before, float from, float to, float after, float t)
{
    const float bend = 3 * (from - to) + after - before;
    return from + 0.5f * t * (to - before + t * (2 * before - 5 * from + 4 * to - after + t * bend));
}

int ClipReader::Read(const Samples& clip, float* stereo, int count)
{
    const double length = double(clip.Count());
    int got = 0;
    while (got < count) {
        if (_at > length - 1e-6) {
            if (!_loop)
                break;
            _at = std::fmod(_at, length);
            if (_at < 1e-6 || _at > length - 1e-6)
                _at = 0;
        }
        const bool isPlain = _step == 1 && _at == std::floor(_at);
        float* const to = stereo + got * 2;
        const int now = isPlain ? ReadPlainly(clip, to, count - got) : ReadBetween(clip, to, count - got);
        if (!now)
            ReadOneAtTheEdge(clip, to);
        got += std::max(now, 1);
    }
    return got;
}

int ClipReader::ReadPlainly(const Samples& clip, float* stereo, int count)
{
    const auto from = size_t(_at);
    const int now = int(std::min(size_t(count), clip.Count() - from));
    const int16_t* values = clip._values.data() + from * size_t(clip._channels);
    const int right = clip._channels - 1;
    for (int i = 0; i < now; ++i, values += clip._channels) {
        stereo[i * 2] = values[0];
        stereo[i * 2 + 1] = values[right];
    }
    _at += now;
    return now;
}

template <int Channels>
static void FillBetween(const int16_t* __restrict values, uint64_t at, uint64_t step, float* __restrict stereo,
                        int count)
{
    for (int i = 0; i < count; ++i, at += step) {
        const int16_t* near = values + (int64_t(at >> 32) - 1) * Channels;
        const float t = float(uint32_t(at) >> 8) * (1.f / (1 << 24));
        const float left = Cubic(near[0], near[Channels], near[2 * Channels], near[3 * Channels], t);
        stereo[i * 2] = left;
        stereo[i * 2 + 1] = Channels == 1 ? left : Cubic(near[1], near[3], near[5], near[7], t);
    }
}

/// Reads between the clip's samples, as long as there are enough on both sides for Cubic(). Positions are whole numbers
/// here, in units of 1 / 2^32 of a sample: this is twice as fast as with floating-point numbers.
int ClipReader::ReadBetween(const Samples& clip, float* stereo, int count)
{
    constexpr double One = 4294967296.0;
    const double room = (double(clip.Count()) - 3 - _at) / std::max(_step, 1e-9);
    if (_at < 1 || room < 0)
        return 0;
    const int now = int(std::min(double(count), room + 1));
    const auto fill = clip._channels == 1 ? &FillBetween<1> : &FillBetween<2>;
    fill(clip._values.data(), uint64_t(_at * One), uint64_t(_step * One), stereo, now);
    _at += now * _step;
    return now;
}

/// Reads near the clip's start or end, where Cubic() needs samples that don't exist. A loop takes them from the clip's
/// other end. Otherwise the first or the last sample is repeated.
void ClipReader::ReadOneAtTheEdge(const Samples& clip, float* stereo)
{
    const auto here = long(_at), count = long(clip.Count());
    const int right = clip._channels - 1;
    float around[2][4];
    for (long i = 0; i < 4; ++i) {
        const long place = here + i - 1;
        const long inside = _loop ? (place + count) % count : std::clamp(place, 0L, count - 1);
        around[0][i] = clip._values[size_t(inside * clip._channels)];
        around[1][i] = clip._values[size_t(inside * clip._channels + right)];
    }
    for (int side : {0, 1})
        stereo[side] =
            Cubic(around[side][0], around[side][1], around[side][2], around[side][3], float(_at - double(here)));
    _at += _step;
}

}
