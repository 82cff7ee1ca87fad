#include "spectrum.h"
#include <cmath>
#include <complex>
#include <numbers>

namespace engine {

using Waves = std::vector<std::complex<float>>;

/// The fast Fourier transform, in place.
static void Transform(Waves& waves)
{
    const size_t count = waves.size();
    for (size_t i = 1, mirrored = 0; i < count; ++i) { // each goes to the place with its number's bits reversed
        size_t bit = count / 2;
        for (; mirrored & bit; bit /= 2)
            mirrored ^= bit;
        mirrored ^= bit;
        if (i < mirrored)
            std::swap(waves[i], waves[mirrored]);
    }
    for (size_t half = 1; half < count; half *= 2)
        for (size_t k = 0; k < half; ++k) {
            const auto turn = std::polar(1.f, -std::numbers::pi_v<float> * float(k) / float(half));
            for (size_t i = k; i < count; i += 2 * half) {
                const auto odd = turn * waves[i + half];
                waves[i + half] = waves[i] - odd;
                waves[i] += odd;
            }
        }
}

std::vector<float> SpectrumOf(const std::vector<float>& samples)
{
    const size_t count = samples.size();
    std::vector<float> strengths(count / 2);
    if (count & (count - 1))
        return strengths;
    Waves waves(count);
    for (size_t i = 0; i < count; ++i) { // Blackman-Harris window: pure tones stay narrow
        const double turn = 2 * std::numbers::pi * double(i) / double(count);
        waves[i] = samples[i] * float(0.35875 - 0.48829 * std::cos(turn) + 0.14128 * std::cos(2 * turn) -
                                      0.01168 * std::cos(3 * turn));
    }
    Transform(waves);
    for (size_t i = 0; i < strengths.size(); ++i)
        strengths[i] = std::abs(waves[i]) * 2 / float(count);
    return strengths;
}

}
