#include "content/feedback/audio_play_slider.h"
#include "core/audio/audio_manager.h"
#include "core/audio/voice_over_handler.h"
#include "engine/ui/slider.h"
#include "engine/ui/toggle.h"

COMPONENT(AudioPlaySlider);

void AudioPlaySlider::InitializeAudioListeningSlider(std::string_view audioUrl, float minValue, float maxValue,
                                                     bool showPlayButton)
{
    if (_isAudioLoaded && audioUrl == _audioUrlForListening) { // the next page about the same recording
        _playAudioToggle->SetShown(showPlayButton);
        return;
    }
    if (_isAudioLoaded)
        ResetAudioSlider();
    _audioUrlForListening = audioUrl;
    InitializeAudioListeningSlider(minValue, maxValue, showPlayButton);
}

void AudioPlaySlider::InitializeAudioListeningSlider(float minValue, float maxValue, bool showPlayButton)
{
    _audioSlider->SetLimits(minValue, maxValue);
    SetSliderValue(minValue);
    _audioSlider->Show();
    _playAudioToggle->SetShown(showPlayButton);
}

void AudioPlaySlider::ResetAudioSlider()
{
    AudioManager* audio = AudioManager::instance();
    if (audio)
        audio->_audioPlayerListener = {};
    if (audio && _playAudioToggle->Value())
        audio->StopAudioPlayer();
    _isAudioLoaded = false;
    ResetAudioPlayButton();
    After(0.1f, [this] {
        SetSliderValue(0);
        SetSliderInteractivity(!_playAudioToggle->Value());
    });
}

void AudioPlaySlider::ResetAudioPlayButton() { _playAudioToggle->SetSilently(false); }

float AudioPlaySlider::SliderValue() const { return _audioSlider->Value(); }
void AudioPlaySlider::SetSliderValue(float seconds) { _audioSlider->SetSilently(seconds); }
float AudioPlaySlider::SliderMaxValue() const { return _audioSlider->Highest(); }
void AudioPlaySlider::SetSliderMaxValue(float seconds) { _audioSlider->SetHighest(seconds); }
float AudioPlaySlider::SliderMinValue() const { return _audioSlider->Lowest(); }
void AudioPlaySlider::SetSliderMinValue(float seconds) { _audioSlider->SetLowest(seconds); }
void AudioPlaySlider::SetSliderInteractivity(bool value) { _audioSlider->SetUsable(value); }

void AudioPlaySlider::OnSliderValueChange(float seconds)
{
    if (_audioSlider->_usable)
        OnAudioSliderValueChange.Raise(seconds);
}

void AudioPlaySlider::OnPlayToggleValueChange(bool play) { play ? Play() : Pause(); }

void AudioPlaySlider::Play()
{
    AudioManager& audio = *AudioManager::instance();
    audio._audioPlayerListener = While(this, [this](float position, float length) {
        SetSliderMaxValue(length);
        SetSliderValue(position);
    });
    SetSliderInteractivity(false);
    if (_isAudioLoaded && audio._isAudioPlayerPaused)
        VoiceOverHandler::instance()->UnPauseAudioPlayer(SliderValue());
    else if (!_audioUrlForListening.empty()) {
        auto held = std::make_shared<char>(); // held by the callback, which is dropped if the sound is cut off
        _playing = held;
        VoiceOverHandler::instance()->PlayWithAudioPlayer(_audioUrlForListening,
                                                          While(this, [this, held] { Finish(); }), SliderValue());
    }
    _isAudioLoaded = true;
    OnAudioPlayerStart.Raise();
}

void AudioPlaySlider::Pause()
{
    SetSliderInteractivity(true);
    VoiceOverHandler::instance()->PauseAudioPlayer();
    OnAudioPlayerStop.Raise();
}

void AudioPlaySlider::Finish()
{
    ResetAudioPlayButton();
    OnAudioPlayerFinish.Raise();
    ResetAudioSlider();
}

/// Spoken feedback takes precedence: it pauses the recording, which can't go on until the feedback has ended. Other
/// code may also stop the recording for good.
void AudioPlaySlider::OnFrame()
{
    const AudioManager* audio = AudioManager::instance();
    if (!audio)
        return;
    const bool isStopped = !_audioUrlForListening.empty() && _playing.expired();
    if (_playAudioToggle->Value() && (audio->_isAudioPlayerPaused || isStopped))
        _playAudioToggle->Set(false);
    _playAudioToggle->SetUsable(!audio->IsFeedbackSourcePlaying());
}

void AudioPlaySlider::OnDestroy()
{
    if (_isAudioLoaded && AudioManager::instance())
        AudioManager::instance()->StopAudioPlayer();
}
