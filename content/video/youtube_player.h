#pragma once
#include "content/play/play_outcome.h"
#include "engine/scene/needed.h"

class VideoHandler;

/// Plays a film from YouTube with the app's own controls. The configured address "youtube" tells where its data is:
/// "videos/<id>" answers {"url": "…"}.
class YoutubePlayer final : public Component {
public:
    void Play(std::string url, SceneProgressDelegate progressListener); // in any form that the link was copied in

private:
    Needed<VideoHandler> _handler;

    DESCRIBE(YoutubePlayer, Component, _handler)
};
