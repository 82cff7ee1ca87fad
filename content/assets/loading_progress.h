#pragma once
#include "engine/core.h"
#include "engine/motion/tween.h"
#include "engine/scene/needed.h"

namespace engine {
class Slider;
}

/// A progress bar for work that takes an unknown time. Call Next() after each step but the last, and Complete() after
/// the last one.
class LoadingProgress final : public Component {
public:
    void Initialize(int steps);
    void Next(Action onNext); // `onNext` is called when the bar has moved
    void Complete(Action onCompletion);

private:
    void SlideTo(float value, Action then);

    Needed<Slider> _progressSlider;
    int _stepCompleted = 0;
    float _slideSpeed = 0.3f; // seconds per step
    Tween _slide;

    DESCRIBE(LoadingProgress, Component, _progressSlider, _slideSpeed)
};
