#pragma once
#include "engine/core.h"
#include "engine/motion/tween.h"
#include "engine/scene/needed.h"

namespace engine {
class Slider;
}

/// A bar for steps of which nobody knows how long they take. Its last one is left for Complete.
class LoadingProgress final : public Component {
public:
    void Initialize(int steps);
    void Next(Action onNext); // called when the bar has arrived
    void Complete(Action onCompletion);

private:
    void SlideTo(float value, Action then);

    Needed<Slider> _progressSlider;
    int _stepCompleted = 0;
    float _slideSpeed = 0.3f; // seconds a step
    Tween _slide;

    DESCRIBE(LoadingProgress, Component, _progressSlider, _slideSpeed)
};
