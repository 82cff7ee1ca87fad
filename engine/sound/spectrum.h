#pragma once
#include <vector>

namespace engine {

/// Strength of half as many pitches as there are samples (a power of two), evenly from 0 to half the rate.
std::vector<float> SpectrumOf(const std::vector<float>& samples);

}
