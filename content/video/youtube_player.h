#pragma once
#include "content/play/play_outcome.h"
#include "engine/scene/needed.h"

class VideoHandler;

/// Plays a film from YouTube with the app's own controls. A service at the configured address "youtube" tells where to
/// fetch the film: a request for "videos/<id>" is answered by {"url": "…"}.
class YoutubePlayer final : public Component {
public:
    void Play(std::string url, SceneProgressDelegate progressListener); // `url`: any kind of link to the film

private:
    Needed<VideoHandler> _handler;

    DESCRIBE(YoutubePlayer, Component, _handler)
};
