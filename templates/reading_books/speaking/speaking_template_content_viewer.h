#pragma once
#include "engine/scene/needed.h"
#include "engine/video/video_event.h"
#include "templates/reading_books/speaking/take.h"

namespace engine {
class LivePicture;
class Text;
class Toggle;
class VideoPlayer;
}

namespace speaking {

/// Plays the film or voice recording that the child has made. The child can also delete it here.
class SpeakingTemplateContentViewer final : public Component {
public:
    void Populate(Take take, Action onPressDelete); // call it after showing the viewer

    void OnPressVideoPlay(bool isOn);
    void OnPressAudioPlay(bool isOn);
    void OnPressScreen();
    void OnVideoEvent(VideoEvent event);
    void OnPressDelete();

private:
    void OnFrame() override;
    void OnDisable() override;
    void FadePlayPauseButton(bool isHidden, float seconds = 1);
    void ShowTime(float seconds);

    Needed<VideoPlayer> _player;
    Ref<LivePicture> _rawImage;
    Needed<Toggle> _videoPlayButton;
    Needed<Toggle> _audioPlayButton;
    Needed<Object> _audioWaveForm;
    Needed<Text> _timerTxt;

    Take _take;
    Action _onPressDelete;
    bool _isButtonHidden = false;
    bool _isAudioStarted = false; // true while the voice recording is being played, or is paused

    DESCRIBE(SpeakingTemplateContentViewer, Component, _player, _rawImage, _videoPlayButton, _audioPlayButton,
             _audioWaveForm, _timerTxt, OnPressVideoPlay, OnPressAudioPlay, OnPressScreen, OnVideoEvent, OnPressDelete)
};

}
