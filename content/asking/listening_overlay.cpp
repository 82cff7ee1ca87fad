#include "content/asking/listening_overlay.h"
#include "content/feedback/audio_play_slider.h"
#include "content/header/hud_behaviors.h"
#include "engine/sound/speaker.h"
#include "engine/ui/toggle.h"

COMPONENT(ListeningOverlay);

void ListeningOverlay::Follow(IHud& header)
{
    _header = &header;
    header.OnHudEvent.Add(this, [this](HudEvent event) { OnHeaderListeningEvent(event); });
    header.Do(HudCommand::DISABLE_SLIDER_HANDLE);
}

void ListeningOverlay::AwaitRecording()
{
    _isHeard = false;
    Show();
    if (Speaker* voice = Get<Speaker>())
        voice->Play();
}

void ListeningOverlay::OnHeaderListeningEvent(HudEvent event)
{
    _isHeard |= event == HudEvent::AUDIO_LISTENING_FINISH;
    if (Speaker* voice = Get<Speaker>())
        voice->Stop();
    if (event == HudEvent::AUDIO_LISTENING_START)
        Show();
    else if (event == HudEvent::AUDIO_LISTENING_STOP || event == HudEvent::AUDIO_LISTENING_FINISH)
        SetShown(!_isHeard);
}

void ListeningOverlay::OnLateFrame()
{
    const auto* header = dynamic_cast<DefaultHudBehavior*>(_header.Get());
    const auto play = header ? header->audioPlayer->Owner().GetBelow<Toggle>() : nullptr;
    if (_hand)
        _hand->SetShown(play && !play->Value());
    if (_hand && play)
        _hand->SetWorldPosition(play->Owner().WorldPosition());
    // The child mustn't skip any of the recording the first time. But the audio player makes its slider usable at every
    // pause and reset, so this disables the slider again.
    if (header && !_isHeard)
        _header->Do(HudCommand::DISABLE_SLIDER_HANDLE);
    if (header && !_isHeard && Get<Speaker>())
        _header->Do(HudCommand::DISABLE_SOUND_BUTTON);
}
