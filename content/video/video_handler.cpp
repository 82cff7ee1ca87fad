#include "content/video/video_handler.h"
#include "content/play/item_done.h"
#include "content/play/trouble.h"
#include "content/video/stream_video_player.h"
#include "content/video/vimeo_adapter.h"
#include "core/vocabulary/content_metadata.h"
#include "engine/device/device.h"
#include "engine/scene/tried.h"
#include "shell/popups/qirel_utility.h"
#include "shell/screens/loading_ui.h"
#include "shell/screens/ui_manager.h"
#include <utility>

COMPONENT(VideoHandler);

VideoParams VideoParams::Of(const ContentMetadata& film)
{
    if (film._adaptiveVideoUrl.empty() || Device::IsWebPage())
        return {film.RelativeStreamUrl(), VideoType::Normal};
    return {film._adaptiveVideoUrl, VideoType::Adaptive};
}

void VideoHandler::StreamVideo(VideoParams film, SceneProgressDelegate progressListener)
{
    if (film.videoType == VideoType::Adaptive)
        return LookUpAndStream(std::move(film.videoUrl), VimeoAdapter::RequestVideo, std::move(progressListener));
    _progressListener = std::move(progressListener);
    _streamVideoPlayer->StreamVideo(std::move(film.videoUrl), this);
}

void VideoHandler::LookUpAndStream(std::string videoUrl, FilmLookUp lookUp, SceneProgressDelegate progressListener)
{
    _progressListener = std::move(progressListener);
    Start(FindAndStream(std::move(videoUrl), lookUp));
}

Routine VideoHandler::FindAndStream(std::string videoUrl, FilmLookUp lookUp)
{
    UIManager::LoadUI<BufferingAnimationUI>();
    ContentPlayer::ItemIsAwaited.Raise(true);
    const FilmAddress found = co_await Tried(lookUp(videoUrl));
    if (!found._address.empty())
        co_return _streamVideoPlayer->StreamVideo(found._address, this);

    Log("{} can't be had: {}", videoUrl, found._failure);
    QirelUtility::CheckInternetConnection(
        While(this, [this, videoUrl, lookUp, isLate = found._mayComeLater](bool isConnected) {
            UIManager::DestroyUI<BufferingAnimationUI>();
            const Action quit = While(this, [this] { VideoEvent(VideoPlayerEventType::Quited); });
            if (isConnected)
                ContentPlayer::GiveUp(quit, isLate ? ErrorTemporary : ErrorType::HttpError);
            else
                ContentPlayer::AskAgain(
                    While(this, [this, videoUrl, lookUp] { Start(FindAndStream(videoUrl, lookUp)); }), quit);
        }));
}

Point VideoHandler::VideoDisplaySize() const { return _streamVideoPlayer->VideoDisplaySize(); }
void VideoHandler::OnInteractiveContentShown() { _streamVideoPlayer->OnContentShown(); }
void VideoHandler::OnInteractiveContentHide() { _streamVideoPlayer->OnContentHide(); }

void VideoHandler::VideoEvent(VideoPlayerEventType event)
{
    const bool isDone = event == VideoPlayerEventType::Completed;
    if (isDone || event == VideoPlayerEventType::Quited)
        if (const auto listener = std::exchange(_progressListener, nullptr))
            listener(isDone ? GameplayProgress::Complete : GameplayProgress::Quit, isDone ? 3 : 0, nullptr);
    if (_observer)
        _observer->VideoEvent(event);
}

void VideoHandler::VideoProgress(float milliseconds)
{
    if (_observer)
        _observer->VideoProgress(milliseconds);
}
