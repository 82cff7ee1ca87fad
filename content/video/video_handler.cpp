#include "content/video/video_handler.h"
#include "content/play/engine_action_resolver.h"
#include "content/play/scene_names.h"
#include "content/video/stream_video_player.h"
#include "content/video/vimeo_adapter.h"
#include "content/video/youtube_link.h"
#include "shell/popups/qirel_utility.h"
#include "shell/screens/loading_ui.h"
#include "shell/screens/ui_manager.h"
#include <utility>

COMPONENT(VideoHandler);

static Object* VideoEngineAction(const ContentPlayer::EngineTask& task)
{
    const ContentMetadata& film = task._metadata;
    const bool isAdaptive = !film._adaptiveVideoUrl.empty();
    const std::string& address = isAdaptive ? film._adaptiveVideoUrl : film.RelativeStreamUrl();
    VideoHandler* handler = VideoHandler::instance();
    std::string youtube;
    if (!handler || address.empty() || TryNormalizeYoutubeUrlLocal(film._streamUrl, youtube))
        return nullptr; // YouTube shows its films only in players of its own
    handler->StreamVideo(address, isAdaptive ? VideoType::Adaptive : VideoType::Normal, task.Outcome());
    return &handler->Owner();
}
static const ContentPlayer::EngineSceneAction action(ContentPlayer::Constants::VIDEO_ENGINE_SCENE, VideoEngineAction);

void VideoHandler::StreamVideo(std::string videoUrl, VideoType videoType, SceneProgressDelegate progressListener)
{
    _progressListener = std::move(progressListener);
    if (videoType == VideoType::Normal)
        return _streamVideoPlayer->StreamVideo(std::move(videoUrl), this);
    UIManager::LoadUI<BufferingAnimationUI>();
    Start(FindAndStream(std::move(videoUrl)));
}

Routine VideoHandler::FindAndStream(std::string videoUrl)
{
    const VimeoAnswer found = co_await VimeoAdapter::RequestVideo(videoUrl);
    if (!found._address.empty())
        _streamVideoPlayer->StreamVideo(found._address, this);
    else if (found._isOffline)
        QirelUtility::ShowNoWifiPopup(While(this, [this, videoUrl] { Start(FindAndStream(videoUrl)); }));
    else
        QirelUtility::ShowOneButtonPopup("KEY_DATA_ISSUE", "KEY_OK",
                                         While(this, [this] { VideoEvent(VideoPlayerEventType::Quited); }));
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
