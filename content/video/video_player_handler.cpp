#include "content/video/video_player_handler.h"
#include "content/play/engine_action_resolver.h"
#include "content/play/scene_names.h"
#include "content/video/video_handler.h"
#include "content/video/youtube_link.h"
#include "content/video/youtube_player.h"

COMPONENT(VideoPlayerHandler);

static Object* VideoEngineAction(const ContentPlayer::EngineTask& task)
{
    const ContentMetadata& film = task._metadata;
    const VideoParams stream = VideoParams::Of(film);
    VideoPlayerHandler* players = VideoPlayerHandler::instance();
    if (!players || stream.videoUrl.empty())
        return nullptr;

    std::string link;
    const bool isYoutubeUrl = TryNormalizeYoutubeUrlLocal(film._streamUrl, link);
    Object& player = players->ChoosePlayerToPlay(isYoutubeUrl);
    if (isYoutubeUrl)
        player.Get<YoutubePlayer>()->Play(film._streamUrl, task.Outcome());
    else
        player.Get<VideoHandler>()->StreamVideo(stream, task.Outcome());
    return &player;
}
static const ContentPlayer::EngineSceneAction action(ContentPlayer::Constants::VIDEO_ENGINE_SCENE, VideoEngineAction);

Object& VideoPlayerHandler::ChoosePlayerToPlay(bool isYoutubeUrl)
{
    Log(isYoutubeUrl ? "ITS A YOUTUBE URL" : "ITS NOT A YOUTUBE URL");
    _youtubeVideoPlayer->SetShown(isYoutubeUrl);
    _defaultVideoPlayer->SetShown(!isYoutubeUrl);
    return isYoutubeUrl ? *_youtubeVideoPlayer : *_defaultVideoPlayer;
}
