#include "content/header/templates_hud.h"
#include "content/activity/question_text.h"
#include "content/feedback/audio_play_slider.h"
#include "core/audio/audio_manager.h"
#include "core/audio/voice_over_handler.h"
#include "engine/text/text.h"
#include "engine/ui/button.h"

COMPONENT(TemplatesHud);

void TemplatesHud::OnStart()
{
    _audioPlayer->OnAudioPlayerStart.Add(this, [this] { SetSoundButtonInteractivity(false); });
    _audioPlayer->OnAudioPlayerStop.Add(this, [this] { SetSoundButtonInteractivity(true); });
    _audioPlayer->OnAudioPlayerFinish.Add(this, [this] { SetSoundButtonInteractivity(true); });
}

void TemplatesHud::Populate(Listener hudEvent)
{
    _hudEvent = std::move(hudEvent);
    if (_qirelButton)
        _qirelButton->Show();
    _soundButton->Hide();
    _instructionTxt->SetText("");
}

void TemplatesHud::Populate(const ActivityInstruction& instruction, Listener hudEvent)
{
    _hudEvent = std::move(hudEvent);
    if (_qirelButton)
        _qirelButton->Hide();
    _soundButton->SetShown(!instruction.fileName.empty());
    UpdateHudInstruction(instruction);
}

void TemplatesHud::UpdateHudInstruction(const ActivityInstruction& instruction)
{
    _activityInstruction = instruction;
    _instructionTxt->SetText(QuestionText::WithGaps(instruction.ar_text));
    if (!instruction.fileName.empty())
        VoiceOverHandler::instance()->ResolveVOFromUrl({}, {instruction.audioUrl()});
}

AudioPlaySlider& TemplatesHud::Player() const { return *_audioPlayer; }
void TemplatesHud::BackButtonState(bool state) { _backButton->SetShown(state); }
void TemplatesHud::SetSoundButtonInteractivity(bool value) { _soundButton->SetUsable(value); }

void TemplatesHud::OnSoundButtonClick()
{
    if (!_activityInstruction.fileName.empty())
        VoiceOverHandler::instance()->PlayVO(_activityInstruction.audioUrl());
}

void TemplatesHud::OnBackButtonClick()
{
    AudioManager::instance()->StopFeedbackSfx();
    if (_hudEvent)
        _hudEvent(HudEvent::BACK);
}
