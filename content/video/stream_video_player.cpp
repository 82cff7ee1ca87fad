#include "content/video/stream_video_player.h"
#include "content/play/item_done.h"
#include "content/play/trouble.h"
#include "core/extensions/strings.h"
#include "engine/motion/tween.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/looks/live_picture.h"
#include "engine/ui/slider.h"
#include "engine/video/video_player.h"
#include "shell/popups/no_internet_popup.h"
#include "shell/popups/qirel_utility.h"
#include "shell/screens/loading_ui.h"
#include "shell/screens/ui_manager.h"
#include <algorithm>
#include <utility>

COMPONENT(StreamVideoPlayer);

constexpr float FadeTime = 2;

void StreamVideoPlayer::OnCreate()
{
    _player->_happened.Add(this, [this](engine::VideoEvent event) { HearFilm(event); });
    _view->SetUsable(false); // Back stays usable: the film may never come
}

void StreamVideoPlayer::OnDestroy() { UIManager::DestroyUI<BufferingAnimationUI>(); }

void StreamVideoPlayer::StreamVideo(std::string address, Ref<IVideoPlayerObserver> observer)
{
    _address = Trimmed(address);
    _observer = observer;
    Open();
}

static void Await()
{
    UIManager::LoadUI<BufferingAnimationUI>();
    ContentPlayer::ItemIsAwaited.Raise(true);
}

void StreamVideoPlayer::Open()
{
    Await();
    QirelUtility::CheckInternetConnection(While(this, [this](bool isConnected) {
        if (isConnected)
            _player->Open(_address);
        else
            ContentPlayer::AskAgain(While(this, [this] { Open(); }), While(this, [this] { OnBackButtonClick(); }));
    }));
}

void StreamVideoPlayer::Tell(VideoPlayerEventType event)
{
    if (_observer)
        _observer->VideoEvent(event);
}

// ---- what the film does ----

void StreamVideoPlayer::HearFilm(engine::VideoEvent event)
{
    switch (event) {
    case engine::VideoEvent::Ready: return UIManager::DestroyUI<BufferingAnimationUI>();
    case engine::VideoEvent::FirstPicture: return Begin();
    case engine::VideoEvent::Finished: return Complete();
    case engine::VideoEvent::Failed: return OnError();
    case engine::VideoEvent::SeekBegun: _isVideoSeeking = true; return;
    case engine::VideoEvent::SeekDone: _isVideoSeeking = false; return;
    case engine::VideoEvent::Stalled: Await(); return WaitForNetwork();
    case engine::VideoEvent::GoingOn:
        ContentPlayer::ItemIsAwaited.Raise(false);
        UIManager::DestroyUI<BufferingAnimationUI>();
        UIManager::DestroyUI<NoInternetPopup>();
    }
}

void StreamVideoPlayer::Begin()
{
    ContentPlayer::ItemIsAwaited.Raise(false);
    _display->SetTexture(_player->Picture());
    if (_hasBegun) { // opened again after an error
        _player->Seek(_lastVideoTime);
        if (!_isHeld)
            _player->Play();
        return;
    }
    _hasBegun = true;
    UIManager::instance()->FadeEffect(FadeTime, While(this, [this] {
                                          Tell(VideoPlayerEventType::Started);
                                          _overlay->Hide();
                                          _view->SetUsable(true);
                                          _player->Play();
                                      }));
    After(3, "OnShrinkButtonClick");
}

void StreamVideoPlayer::LockControls(bool isLocked)
{
    _view->SetUsable(!isLocked);
    _view->SetOpacity(isLocked ? 0.5f : 1);
    _backButton->SetUsable(!isLocked);
    // If the child taps the locked film, the hints count a useless tap. After a few of them, they say what to do.
    _display->Get<Button>()->SetUsable(!isLocked);
    _rewindVideo = false;
}

/// From now on the film has been watched, whatever the child taps.
void StreamVideoPlayer::Complete()
{
    if (std::exchange(_isOver, true))
        return;
    LockControls(true);
    UIManager::instance()->FadeEffect(FadeTime, While(this, [this] {
                                          UIManager::LoadUI<LoadingUI>();
                                          Tell(VideoPlayerEventType::Completed);
                                      }));
}

void StreamVideoPlayer::WaitForNetwork()
{
    QirelUtility::CheckInternetConnection(While(this, [this](bool isConnected) {
        if (!isConnected)
            After(1, [this] { WaitForNetwork(); });
        else if (!_isHeld && !_isOver)
            _player->Play();
    }));
}

void StreamVideoPlayer::OnError()
{
    if (_player->Position() > 0) // 0 if the film failed while it was being reopened: keep the earlier position
        _lastVideoTime = _player->Position();
    UIManager::DestroyUI<BufferingAnimationUI>();
    QirelUtility::CheckInternetConnection(While(this, [this](bool isConnected) {
        const Action leave = While(this, [this] { OnBackButtonClick(); });
        if (isConnected) // a film that has begun exists, and may work later
            ContentPlayer::GiveUp(leave, _hasBegun ? ErrorTemporary : ErrorType::HttpError);
        else
            ContentPlayer::AskAgain(While(this, [this] { Open(); }), leave);
    }));
}

void StreamVideoPlayer::OnFrame()
{
    const float length = _player->Length(), position = _player->Position();
    if (length <= 0 || _isOver)
        return;
    _videoProgressSlider->SetSilently(std::clamp(position / length, 0.0f, 1.0f));
    _bufferingProgress->SetSilently(std::clamp(_player->Buffered(), 0.0f, 1.0f));
    if (_observer)
        _observer->VideoProgress(position * 1000);
    if (_rewindVideo && !_isVideoSeeking && position > 0)
        _player->Seek(std::max(0.0f, position - length / 100));
}

// ---- the controls ----

void StreamVideoPlayer::OnPressVideoSeek(float part)
{
    const float target = part * _player->Length();
    if (target < _player->Position())
        _player->Seek(target);
}

void StreamVideoPlayer::SetHeld(bool isHeld)
{
    _isHeld = isHeld;
    isHeld ? _player->Pause() : _player->Play();
    _playButton->SetShown(isHeld);
    _pauseButton->SetShown(!isHeld);
}
void StreamVideoPlayer::OnPlayButtonClick()
{
    SetHeld(false);
    Tell(VideoPlayerEventType::Played);
}
void StreamVideoPlayer::OnPauseButtonClick()
{
    SetHeld(true);
    Tell(VideoPlayerEventType::Paused);
}
void StreamVideoPlayer::OnMuteButtonClick()
{
    _player->SetMuted(true);
    Tell(VideoPlayerEventType::Muted);
}
void StreamVideoPlayer::OnUnmuteButtonClick()
{
    _player->SetMuted(false);
    Tell(VideoPlayerEventType::UnMuted);
}
void StreamVideoPlayer::OnBackButtonClick()
{
    _player->Stop();
    Tell(VideoPlayerEventType::Quited);
}

/// Stretches the controls until they are beyond the screen's edges, or brings them back.
void StreamVideoPlayer::OnShrinkButtonClick()
{
    if (_isViewResizing)
        return;
    _isViewResizing = true;
    Object& view = _view->Owner();
    Tween::ScaleTo(view, {1, view.Scale()._y > 1 ? 1.0f : 1.6f, 1}, 1).Then([this] { _isViewResizing = false; });
}

/// Pauses the film and locks all controls except Back. At first, the child only sees an icon that opens the activity,
/// and may leave the film instead.
void StreamVideoPlayer::OnContentShown()
{
    LockControls(true);
    _backButton->SetUsable(true);
    SetHeld(true);
}

void StreamVideoPlayer::OnContentHide()
{
    if (_isOver)
        return;
    LockControls(false);
    SetHeld(false);
}

Point StreamVideoPlayer::VideoDisplaySize() const { return _display->Owner().Size(); }
