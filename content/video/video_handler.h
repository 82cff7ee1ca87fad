#pragma once
#include "content/play/play_outcome.h"
#include "content/video/film_address.h"
#include "core/single/scene_singleton.h"
#include "engine/scene/needed.h"

enum class VideoType : int32_t { Normal, Adaptive }; // Adaptive: from a film service
enum class VideoPlayerEventType : int32_t { Started, Played, Paused, Muted, UnMuted, Completed, Quited };

struct VideoParams {
    std::string videoUrl;
    VideoType videoType{};
    static VideoParams Of(const ContentMetadata& film); // Adaptive if the film has an address at a film service
};

/// For components that follow a film, such as an activity that interrupts it with questions.
class IVideoPlayerObserver {
public:
    virtual ~IVideoPlayerObserver() = default;
    virtual void VideoEvent(VideoPlayerEventType event) = 0;
    virtual void VideoProgress(float milliseconds) = 0; // in every frame
};

class StreamVideoPlayer;

/// Plays one film and reports how it ended. An activity that brings its own film copies Prefabs/Video/VideoHandler
/// below one of its canvases.
class VideoHandler final : public SceneSingleton<VideoHandler>, public IVideoPlayerObserver {
public:
    void StreamVideo(VideoParams film, SceneProgressDelegate progressListener);
    /// For a film from a film service: `lookUp` finds out where to fetch it.
    void LookUpAndStream(std::string videoUrl, FilmLookUp lookUp, SceneProgressDelegate progressListener);

    // ---- for an activity over the film ----
    Ref<IVideoPlayerObserver> _observer;
    Point VideoDisplaySize() const;
    void OnInteractiveContentShown();
    void OnInteractiveContentHide();

private:
    void VideoEvent(VideoPlayerEventType event) override;
    void VideoProgress(float milliseconds) override;
    Routine FindAndStream(std::string videoUrl, FilmLookUp lookUp);
    Needed<StreamVideoPlayer> _streamVideoPlayer;
    SceneProgressDelegate _progressListener;

    DESCRIBE(VideoHandler, SceneSingleton<VideoHandler>, _streamVideoPlayer)
};
