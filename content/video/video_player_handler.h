#pragma once
#include "core/single/scene_singleton.h"
#include "engine/scene/needed.h"

/// The two players of the films' scene. Both are hidden until one is chosen.
class VideoPlayerHandler final : public SceneSingleton<VideoPlayerHandler> {
public:
    Object& ChoosePlayerToPlay(bool isYoutubeUrl); // also shows the chosen player

private:
    Needed<Object> _defaultVideoPlayer;
    Needed<Object> _youtubeVideoPlayer;

    DESCRIBE(VideoPlayerHandler, SceneSingleton<VideoPlayerHandler>, _defaultVideoPlayer, _youtubeVideoPlayer)
};
