#pragma once
#include <vector>

namespace engine {

/// The strengths of evenly spaced frequencies from 0 to half the sample rate: half as many as there are samples, whose
/// number must be a power of two.
std::vector<float> SpectrumOf(const std::vector<float>& samples);

}
