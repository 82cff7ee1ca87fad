#pragma once
#include "content/play/play_outcome.h"
#include "core/single/scene_singleton.h"

enum class VideoType : int32_t { Normal, Adaptive }; // Adaptive: at the film service
enum class VideoPlayerEventType : int32_t { Started, Played, Paused, Muted, UnMuted, Completed, Quited };

/// Who wants to know how a film goes, such as an activity that asks questions between.
class IVideoPlayerObserver {
public:
    virtual ~IVideoPlayerObserver() = default;
    virtual void VideoEvent(VideoPlayerEventType event) = 0;
    virtual void VideoProgress(float milliseconds) = 0; // in every frame
};

class StreamVideoPlayer;

/// Plays one film in its scene and reports how it ended.
class VideoHandler final : public SceneSingleton<VideoHandler>, public IVideoPlayerObserver {
public:
    void StreamVideo(std::string videoUrl, VideoType videoType, SceneProgressDelegate progressListener);

    // ---- for an activity over the film ----
    Ref<IVideoPlayerObserver> _observer;
    Point VideoDisplaySize() const;
    void OnInteractiveContentShown();
    void OnInteractiveContentHide();

private:
    void VideoEvent(VideoPlayerEventType event) override;
    void VideoProgress(float milliseconds) override;
    Routine FindAndStream(std::string videoUrl);
    Ref<StreamVideoPlayer> _streamVideoPlayer;
    SceneProgressDelegate _progressListener;

    DESCRIBE(VideoHandler, SceneSingleton<VideoHandler>, _streamVideoPlayer)
};
