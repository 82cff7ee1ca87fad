#include "ease.h"
#include <algorithm>
#include <cmath>

namespace engine {

namespace {
constexpr float Pi = 3.14159265f;

float BounceOut(float t)
{
    constexpr float strength = 7.5625f, width = 2.75f;
    if (t < 1 / width)
        return strength * t * t;
    if (t < 2 / width)
        return t -= 1.5f / width, strength * t * t + 0.75f;
    if (t < 2.5f / width)
        return t -= 2.25f / width, strength * t * t + 0.9375f;
    return t -= 2.625f / width, strength * t * t + 0.984375f;
}

// The "in" half of each curve; "out" is its mirror image.
float Quad(float t) { return t * t; }
float Cubic(float t) { return t * t * t; }
float Sine(float t) { return 1 - std::cos(t * Pi / 2); }
float Expo(float t) { return t <= 0 ? 0 : std::exp2(10 * (t - 1)); }
float Back(float t) { return t * t * (2.70158f * t - 1.70158f); }

using Half = float (*)(float);
float Out(Half in, float t) { return 1 - in(1 - t); }
float InOut(Half in, float t) { return t < 0.5f ? in(2 * t) / 2 : 1 - in(2 - 2 * t) / 2; }
}

float Eased(Ease ease, float part)
{
    const float t = std::clamp(part, 0.0f, 1.0f);
    if (t == 1)
        return 1;
    switch (ease) {
    case Ease::Linear: return t;
    case Ease::QuadIn: return Quad(t);
    case Ease::QuadOut: return Out(Quad, t);
    case Ease::QuadInOut: return InOut(Quad, t);
    case Ease::CubicIn: return Cubic(t);
    case Ease::CubicOut: return Out(Cubic, t);
    case Ease::CubicInOut: return InOut(Cubic, t);
    case Ease::SineIn: return Sine(t);
    case Ease::SineOut: return Out(Sine, t);
    case Ease::SineInOut: return InOut(Sine, t);
    case Ease::ExpoIn: return Expo(t);
    case Ease::ExpoOut: return Out(Expo, t);
    case Ease::ExpoInOut: return InOut(Expo, t);
    case Ease::BackIn: return Back(t);
    case Ease::BackOut: return Out(Back, t);
    case Ease::BackInOut: return InOut(Back, t);
    case Ease::ElasticOut: return std::exp2(-10 * t) * std::sin((t - 0.075f) * 2 * Pi / 0.3f) + 1;
    case Ease::BounceOut: return BounceOut(t);
    case Ease::SmoothStep: return t * t * (3 - 2 * t);
    }
    return t;
}

}
