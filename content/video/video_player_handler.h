#pragma once
#include "core/single/scene_singleton.h"

/// The two players of the films' scene. Both are hidden until one is chosen.
class VideoPlayerHandler final : public SceneSingleton<VideoPlayerHandler> {
public:
    Object& ChoosePlayerToPlay(bool isYoutubeUrl); // shows it

private:
    Ref<Object> _defaultVideoPlayer;
    Ref<Object> _youtubeVideoPlayer;

    DESCRIBE(VideoPlayerHandler, SceneSingleton<VideoPlayerHandler>, _defaultVideoPlayer, _youtubeVideoPlayer)
};
