#include "shell/screens/fader_util.h"
#include "engine/motion/tween.h"
#include "engine/ui/canvas.h"

COMPONENT(FaderUtil);

void FaderUtil::PlayFadeEffect(float duration, Action callback)
{
    Reset();
    Show();
    Start(Fade(duration / 2, std::move(callback)));
}

void FaderUtil::Reset()
{
    StopAll();
    Tween::StopAll(_panel->Owner());
    _panel->SetOpacity(0);
    _panel->SetTakesTouches(false);
    Hide();
}

Routine FaderUtil::Fade(float halfTime, Action callback)
{
    co_await Seconds(0.1f);
    co_await Tween::FadeTo(_panel->Owner(), 1, halfTime).Ease(Ease::Linear);
    _panel->SetTakesTouches(true);
    if (callback)
        callback();
    co_await Seconds(0.1f);
    co_await Tween::FadeTo(_panel->Owner(), 0, halfTime).Ease(Ease::Linear);
    _panel->SetTakesTouches(false);
    Hide();
}
