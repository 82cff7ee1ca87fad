#include "templates/reading_books/speaking/speaking_template_content_viewer.h"
#include "core/audio/audio_manager.h"
#include "core/dates/timer_utility.h"
#include "engine/motion/tween.h"
#include "engine/text/text.h"
#include "engine/ui/looks/live_picture.h"
#include "engine/ui/toggle.h"
#include "engine/video/video_player.h"
#include <cmath>
#include <utility>

namespace speaking {

COMPONENT(SpeakingTemplateContentViewer);

void SpeakingTemplateContentViewer::Populate(Take take, Action onPressDelete)
{
    _take = std::move(take);
    _onPressDelete = std::move(onPressDelete);
    ShowTime(float(_take._seconds));
    for (Toggle* button : {&*_videoPlayButton, &*_audioPlayButton}) {
        button->SetSilently(false);
        button->SetShown(_take.IsFilm() == (button == _videoPlayButton.Get()));
    }
    _audioWaveForm->SetShown(!_take.IsFilm());
    _rawImage->SetShown(_take.IsFilm());
    if (!_take.IsFilm())
        return;
    FadePlayPauseButton(false, 0);
    _rawImage->SetTexture(_take._firstPicture);
    _player->Open(_take._file->Path());
}

void SpeakingTemplateContentViewer::ShowTime(float seconds)
{
    _timerTxt->SetText(TimerUtility::ConvertSecondsToHHSSFormat(int(std::nearbyint(seconds))));
}

void SpeakingTemplateContentViewer::OnFrame()
{
    if (_player->Picture())
        _rawImage->SetTexture(_player->Picture());
    if (_player->IsPlaying())
        ShowTime(_player->Position());
    else if (_audioPlayButton->Value())
        ShowTime(AudioManager::instance()->_audioPlayerTime);
}

// ---- a film ----

void SpeakingTemplateContentViewer::OnPressVideoPlay(bool isOn)
{
    isOn ? _player->Play() : _player->Pause();
    FadePlayPauseButton(isOn);
}

void SpeakingTemplateContentViewer::OnPressScreen() { FadePlayPauseButton(!_isButtonHidden); }

void SpeakingTemplateContentViewer::OnVideoEvent(VideoEvent event)
{
    if (event == VideoEvent::Finished || event == VideoEvent::Failed)
        _videoPlayButton->Set(false);
}

void SpeakingTemplateContentViewer::FadePlayPauseButton(bool isHidden, float seconds)
{
    _isButtonHidden = isHidden;
    Tween::StopAll(_videoPlayButton->Owner());
    Tween::FadeTo(_videoPlayButton->Owner(), isHidden ? 0 : 1, seconds);
}

// ---- a voice ----

void SpeakingTemplateContentViewer::OnPressAudioPlay(bool isOn)
{
    AudioManager& audio = *AudioManager::instance();
    if (!isOn)
        return audio.PauseAudioPlayer();
    if (std::exchange(_isAudioStarted, true))
        return audio.UnPauseAudioPlayer(audio._audioPlayerTime);
    audio.PlayAudioOnAudioPlayer(_take._voice, While(this, [this] {
                                     _isAudioStarted = false;
                                     _audioPlayButton->SetSilently(false);
                                 }));
}

// ---- leaving ----

void SpeakingTemplateContentViewer::OnPressDelete()
{
    Hide();
    _onPressDelete();
}

void SpeakingTemplateContentViewer::OnDisable()
{
    if (std::exchange(_isAudioStarted, false) && AudioManager::instance())
        AudioManager::instance()->StopAudioPlayer();
    _take = {};
}

}
