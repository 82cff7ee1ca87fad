#pragma once
#include "engine/core.h"

namespace engine {

/// How the speed of a movement changes. "In" begins slowly, "Out" ends slowly, and "InOut" does both.
enum class Ease : uint8_t {
    Linear,
    QuadIn,
    QuadOut,
    QuadInOut,
    CubicIn,
    CubicOut,
    CubicInOut,
    SineIn,
    SineOut,
    SineInOut,
    ExpoIn,
    ExpoOut,
    ExpoInOut,
    BackIn,
    BackOut,
    BackInOut,
    ElasticOut,
    BounceOut,
    SmoothStep
};
DESCRIBE_ENUM(Ease, Linear, QuadIn, QuadOut, QuadInOut, CubicIn, CubicOut, CubicInOut, SineIn, SineOut, SineInOut,
              ExpoIn, ExpoOut, ExpoInOut, BackIn, BackOut, BackInOut, ElasticOut, BounceOut, SmoothStep)

/// Returns how much of the way is done after this part of the time. This is 0 at the start and 1 at the end. In
/// between, Back and Elastic go beyond these limits.
float Eased(Ease ease, float part);

}
