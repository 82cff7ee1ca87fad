#pragma once
#include "core/single/scene_singleton.h"
#include "engine/scene/needed.h"

/// The scene for films has two players: one for films from YouTube, one for all others. Both are hidden until one is
/// chosen.
class VideoPlayerHandler final : public SceneSingleton<VideoPlayerHandler> {
public:
    Object& ChoosePlayerToPlay(bool isYoutubeUrl); // shows the right player and returns it

private:
    Needed<Object> _defaultVideoPlayer;
    Needed<Object> _youtubeVideoPlayer;

    DESCRIBE(VideoPlayerHandler, SceneSingleton<VideoPlayerHandler>, _defaultVideoPlayer, _youtubeVideoPlayer)
};
