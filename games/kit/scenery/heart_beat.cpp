#include "engine/motion/tween.h"
#include <optional>

/// Swells and shrinks for as long as it shows. Rates are in beats per second, waits in seconds.
class HeartBeatAnimationEffect final : public Component {
    void OnEnable() override { Start(Beat()); }

    Routine Beat()
    {
        co_await NextFrame();
        _rest = _rest.value_or(Owner().Scale());
        for (;;) {
            co_await Seconds(firstWait);
            co_await Grow(intensity, growthRate);
            co_await Grow(1, shrinkRate);
            co_await Seconds(finalWait);
        }
    }

    Tween Grow(float factor, float rate)
    {
        return Tween::ScaleTo(Owner(), *_rest * Point3{factor, factor, 1}, 1 / (rate * animSpeed))
            .Ease(Ease::SmoothStep);
    }

    float intensity = 1.2f, animSpeed = 1;
    float firstWait = 0.1f, growthRate = 5.5f, shrinkRate = 2, finalWait = 0.2f;
    std::optional<Point3> _rest;

    DESCRIBE(HeartBeatAnimationEffect, Component, intensity, animSpeed, firstWait, growthRate, shrinkRate, finalWait)
};

COMPONENT(HeartBeatAnimationEffect);
