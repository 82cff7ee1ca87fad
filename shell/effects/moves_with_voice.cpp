#include "shell/effects/moves_with_voice.h"
#include "engine/scene/time.h"
#include "engine/sound/speaker.h"
#include "engine/sound/speech.h"
#include "engine/ui/button.h"

COMPONENT(MovesWithVoice);

void MovesWithVoice::OnStart()
{
    constexpr double UntilItIsFetched = 2; // seconds
    if (const auto button = Get<Button>())
        button->_click.Add(this, [this] { _askedUntil = Time::UnscaledNow() + UntilItIsFetched; });
}

void MovesWithVoice::OnFrame()
{
    constexpr float Hop = 0.6f;
    if (_hop.IsRunning())
        return;
    const bool isAsked = Time::UnscaledNow() < _askedUntil;
    const bool answers = (_hearsAll || isAsked) && DoesAnybodySpeak();
    if (answers)
        _askedUntil = Time::UnscaledNow() + 2 * Hop;
    if (answers || (_voice && _voice->IsPlaying()))
        _hop = Tween::Punch(*_picture, 0.35f, Hop);
}
