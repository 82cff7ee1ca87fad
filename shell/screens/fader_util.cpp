#include "shell/screens/fader_util.h"
#include "engine/motion/tween.h"
#include "engine/ui/canvas.h"
#include <utility>

COMPONENT(FaderUtil);

void FaderUtil::PlayFadeEffect(float duration, Action callback)
{
    const bool isClosing = !_waiting.empty();
    _waiting.push_back(std::move(callback));
    if (isClosing)
        return;
    StopFading();
    Show();
    Start(Fade(duration / 2));
}

void FaderUtil::StopFading()
{
    StopAll();
    Tween::StopAll(_panel->Owner());
}

void FaderUtil::Reset()
{
    StopFading();
    _waiting.clear();
    _panel->SetOpacity(0);
    _panel->SetTakesTouches(false);
    Hide();
}

Routine FaderUtil::Fade(float halfTime)
{
    co_await Seconds(0.1f);
    co_await Tween::FadeTo(_panel->Owner(), 1, halfTime).Ease(Ease::Linear);
    _panel->SetTakesTouches(true);
    Event<> covered; // an Event calls all its listeners, even if one of them throws
    for (const Action& callback : std::exchange(_waiting, {}))
        if (callback)
            covered.Add(nullptr, callback);
    covered.Raise();
    co_await Seconds(0.1f);
    co_await Tween::FadeTo(_panel->Owner(), 0, halfTime).Ease(Ease::Linear);
    _panel->SetTakesTouches(false);
    Hide();
}
