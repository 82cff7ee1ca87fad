#pragma once
#include "content/play/play_outcome.h"
#include "engine/scene/needed.h"

class VideoHandler;

/// Plays a film from YouTube with the app's own controls. To find the film's file, the app asks a service for
/// "videos/<id>", and the service answers {"url": "…"}. The service's address is the entry "youtube" in the app's
/// settings (backend/client/servers.h).
class YoutubePlayer final : public Component {
public:
    void Play(std::string url, SceneProgressDelegate progressListener); // `url` is any kind of link to the film

private:
    Needed<VideoHandler> _handler;

    DESCRIBE(YoutubePlayer, Component, _handler)
};
