#include "content/video/video_handler.h"
#include "content/play/engine_action_resolver.h"
#include "content/play/scene_names.h"
#include "content/video/stream_video_player.h"
#include <utility>

COMPONENT(VideoHandler);

static Object* VideoEngineAction(const ContentPlayer::EngineTask& task)
{
    const ContentMetadata& film = task._metadata;
    const std::string& address = film._streamUrl.empty() ? film._adaptiveVideoUrl : film.RelativeStreamUrl();
    VideoHandler* handler = VideoHandler::instance();
    if (!handler || address.empty())
        return nullptr;
    handler->StreamVideo(address, task.Outcome());
    return &handler->Owner();
}
static const ContentPlayer::EngineSceneAction action(ContentPlayer::Constants::VIDEO_ENGINE_SCENE, VideoEngineAction);

void VideoHandler::StreamVideo(std::string address, SceneProgressDelegate progressListener)
{
    _progressListener = std::move(progressListener);
    _streamVideoPlayer->StreamVideo(std::move(address), this);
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
