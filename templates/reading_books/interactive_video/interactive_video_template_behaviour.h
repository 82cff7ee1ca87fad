#pragma once
#include "content/activity/abstract_template_behaviour.h"
#include "content/inputs/reading_books_inputs.h"
#include "content/video/video_handler.h"
#include "engine/scene/needed.h"

class InteractiveVideoContainer;
class InteractiveVideoOverlay;

namespace interactive_video {

/// Plays a film. At certain moments the film stops, and the child plays an activity. Each activity is played once, in
/// the given order. The template has no header.
class InteractiveVideoTemplateBehaviour final : public AbstractTemplateBehaviour<InteractiveVideoInput>,
                                                public IVideoPlayerObserver {
    using Activity = AbstractTemplateBehaviour<InteractiveVideoInput>;

    void OnDataResolved() override;
    void ShowHeader() override {}
    void SayTask() override;
    bool IsWaitingForChild() const override;
    int CurrentStep() const override { return int(_nextContentIndex); }
    HintSequence GetHints() override;
    void VideoEvent(VideoPlayerEventType event) override;
    void VideoProgress(float milliseconds) override;
    bool IsInteractionDue(double seconds) const;
    void OnClickIcon();

    Needed<Object> _videoHandlerTemplate;
    Needed<InteractiveVideoOverlay> _interactiveVideoOverlay;
    Needed<InteractiveVideoContainer> _contentWindow;
    Ref<VideoHandler> _videoHandler;
    size_t _nextContentIndex = 0;
    bool _isVideoStarted = false;

    DESCRIBE(InteractiveVideoTemplateBehaviour, Activity, _videoHandlerTemplate, _interactiveVideoOverlay,
             _contentWindow)
};

}
