#pragma once
#include "engine/core.h"

namespace engine {

/// How a movement gathers and loses speed.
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

/// 0 at 0, 1 at 1; Back and Elastic overshoot in between.
float Eased(Ease ease, float part);

}
