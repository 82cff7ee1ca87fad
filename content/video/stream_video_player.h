#pragma once
#include "content/video/video_handler.h"
#include "engine/scene/needed.h"

namespace engine {
class Button;
class CanvasGroup;
class LivePicture;
class Slider;
class VideoPlayer;
enum class VideoEvent : uint8_t;
}

/// Shows a film and its controls. Children can go back in the film, but never forward.
class StreamVideoPlayer final : public Component {
public:
    void StreamVideo(std::string address, Ref<IVideoPlayerObserver> observer);
    Point VideoDisplaySize() const;
    void OnContentShown(); // call it when an activity covers the film: pauses the film and locks its controls
    void OnContentHide();  // call it when the activity is closed: the film goes on

    // ---- the controls ----
    void OnPlayButtonClick();
    void OnPauseButtonClick();
    void OnMuteButtonClick();
    void OnUnmuteButtonClick();
    void OnBackButtonClick();
    void OnPressVideoSeek(float part);
    void OnRewindButtonPointerDown() { _rewindVideo = true; }
    void OnRewindButtonPointerUp() { _rewindVideo = false; }
    void OnShrinkButtonClick(); // moves the controls beyond the screen's edges, or back

private:
    void OnCreate() override;
    void OnFrame() override;
    void OnDestroy() override;
    void Open();
    void HearFilm(engine::VideoEvent event);
    void Begin();
    void Complete();
    void LockControls(bool isLocked);
    void SetHeld(bool isHeld);
    void WaitForNetwork();
    void OnError();
    void Tell(VideoPlayerEventType event);

    Needed<VideoPlayer> _player;
    Needed<LivePicture> _display;
    Needed<Object> _overlay; // covers the picture until the film begins
    Needed<CanvasGroup> _view;
    Needed<Object> _playButton, _pauseButton; // only one of them shows at a time
    Needed<Button> _backButton;               // stays on the screen when the other controls are moved away
    Needed<Slider> _videoProgressSlider;
    Needed<Slider> _bufferingProgress;

    std::string _address;
    Ref<IVideoPlayerObserver> _observer;
    bool _hasBegun = false;
    bool _isOver = false;
    bool _isHeld = false; // true while the film is paused, by the child or because something covers it
    bool _rewindVideo = false;
    bool _isVideoSeeking = false;
    bool _isViewResizing = false;
    float _lastVideoTime = 0; // where the film goes on after an error, in seconds

    DESCRIBE(StreamVideoPlayer, Component, _player, _display, _overlay, _view, _playButton, _pauseButton, _backButton,
             _videoProgressSlider, _bufferingProgress, OnPlayButtonClick, OnPauseButtonClick, OnMuteButtonClick,
             OnUnmuteButtonClick, OnBackButtonClick, OnPressVideoSeek, OnRewindButtonPointerDown,
             OnRewindButtonPointerUp, OnShrinkButtonClick)
};
