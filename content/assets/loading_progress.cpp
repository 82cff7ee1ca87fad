#include "content/assets/loading_progress.h"
#include "engine/ui/slider.h"

COMPONENT(LoadingProgress);

void LoadingProgress::Initialize(int steps)
{
    _slide.Stop();
    _stepCompleted = 0;
    _progressSlider->SetLimits(0, float(steps));
    _progressSlider->Set(0);
}

void LoadingProgress::Next(Action onNext)
{
    if (_progressSlider->Highest() > float(_stepCompleted + 1))
        ++_stepCompleted;
    SlideTo(float(_stepCompleted), std::move(onNext));
}

void LoadingProgress::Complete(Action onCompletion) { SlideTo(_progressSlider->Highest(), std::move(onCompletion)); }

void LoadingProgress::SlideTo(float value, Action then)
{
    _slide.Stop();
    _slide = Tween::Value(*this, _progressSlider->Value(), value, _slideSpeed,
                          [this](float now) { _progressSlider->Set(now); });
    if (then)
        After(_slideSpeed, std::move(then));
}
