#pragma once
#include <vector>

namespace engine {

/// Returns how strong each frequency is in a sound. The frequencies go in even steps from 0 to half the sample rate.
/// The number of samples must be a power of two. The result has half as many values.
std::vector<float> SpectrumOf(const std::vector<float>& samples);

}
