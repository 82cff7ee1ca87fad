#pragma once
#include "content/play/play_outcome.h"
#include "content/video/film_address.h"
#include "core/single/scene_singleton.h"
#include "engine/scene/needed.h"

enum class VideoType : int32_t { Normal, Adaptive }; // Adaptive: the film comes from a film service
enum class VideoPlayerEventType : int32_t { Started, Played, Paused, Muted, UnMuted, Completed, Quited };

struct VideoParams {
    std::string videoUrl;
    VideoType videoType{};
    /// Returns the address and type of this film. In the web version of the app, the type is always Normal: there, the
    /// film comes from the school's storage.
    static VideoParams Of(const ContentMetadata& film);
};

/// Base of components that follow a film, such as an activity that interrupts it with questions.
class IVideoPlayerObserver {
public:
    virtual ~IVideoPlayerObserver() = default;
    virtual void VideoEvent(VideoPlayerEventType event) = 0;
    virtual void VideoProgress(float milliseconds) = 0; // called in every frame with the film's position
};

class StreamVideoPlayer;

/// Plays one film and reports whether the child has seen it to its end. To show a film in an activity, copy the packed
/// object Prefabs/Video/VideoHandler into a canvas of the activity.
class VideoHandler final : public SceneSingleton<VideoHandler>, public IVideoPlayerObserver {
public:
    void StreamVideo(VideoParams film, SceneProgressDelegate progressListener);
    /// Plays a film from a film service. `videoUrl` is the address of the film's web page. `lookUp` asks the service
    /// for another address, from which the app can fetch the film itself.
    void LookUpAndStream(std::string videoUrl, FilmLookUp lookUp, SceneProgressDelegate progressListener);

    // ---- for an activity that is shown over the film ----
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
