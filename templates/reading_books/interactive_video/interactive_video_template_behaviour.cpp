#include "templates/reading_books/interactive_video/interactive_video_template_behaviour.h"
#include "backend/services/metadata_service.h"
#include "core/audio/voice_over_handler.h"
#include "engine/ui/devices/hand.h"
#include "templates/reading_books/embedded/interactive_video_container.h"
#include "templates/reading_books/embedded/interactive_video_overlay.h"

namespace interactive_video {

COMPONENT(InteractiveVideoTemplateBehaviour);

void InteractiveVideoTemplateBehaviour::OnDataResolved()
{
    HideBackground();
    const ContentMetadata* film = FindTypedContent(ActivityInput()._videoId);
    if (!film)
        return OnContentDownloadFailed("KEY_DATA_ISSUE");
    _videoHandler = Copy(*_videoHandlerTemplate, &Owner()).Get<VideoHandler>();
    _videoHandler->Owner().MoveFirst();
    _videoHandler->_observer = this;
    _videoHandler->StreamVideo(VideoParams::Of(*film), [this](GameplayProgress progress, int, const GamePlayParams*) {
        progress == GameplayProgress::Complete ? Finish() : Quit();
    });
}

void InteractiveVideoTemplateBehaviour::VideoEvent(VideoPlayerEventType event)
{
    if (event == VideoPlayerEventType::Started)
        After(0.1f, [this] { _isVideoStarted = true; });
}

bool InteractiveVideoTemplateBehaviour::IsInteractionDue(double seconds) const
{
    const std::vector<double>& times = ActivityInput()._triggerTime;
    return _isVideoStarted && _nextContentIndex < times.size() && seconds >= times[_nextContentIndex];
}

void InteractiveVideoTemplateBehaviour::VideoProgress(float milliseconds)
{
    if (!IsInteractionDue(milliseconds / 1000.0) || _interactiveVideoOverlay->IsShown() || _contentWindow->IsOpen())
        return;
    _videoHandler->OnInteractiveContentShown();
    _interactiveVideoOverlay->Show();
    _interactiveVideoOverlay->_displaySize = _videoHandler->VideoDisplaySize();
    _interactiveVideoOverlay->ShowIcon(ActivityInput()._iconText[_nextContentIndex],
                                       ActivityInput()._positions[_nextContentIndex], [this] { OnClickIcon(); });
}

// ---- when the child doesn't touch the icon ----

bool InteractiveVideoTemplateBehaviour::IsWaitingForChild() const
{
    const std::vector<Ref<Object>>& icons = _interactiveVideoOverlay->GetIcons();
    return !icons.empty() && Hand::CanReach(*icons.front());
}

void InteractiveVideoTemplateBehaviour::SayTask()
{
    for (const std::string& id : {InstructionIdFromPageIndex(1), Content()._id})
        if (const ActivityInstruction* instruction = Metadata().GetActivityInstruction(id))
            return VoiceOverHandler::instance()->PlayVO(instruction->audioUrl());
}

HintSequence InteractiveVideoTemplateBehaviour::GetHints()
{
    return IsWaitingForChild() ? HintSequence().Add(Hint::FromComponent(*_interactiveVideoOverlay->GetIcons().front()))
                               : HintSequence();
}

// ---- the activities ----

/// An activity that can't be opened is skipped.
void InteractiveVideoTemplateBehaviour::OnClickIcon()
{
    const auto playOn = [this] { _videoHandler->OnInteractiveContentHide(); };
    if (_contentWindow->Open(ActivityInput()._contentIds[_nextContentIndex++], playOn))
        _contentWindow->AdjustScale(_videoHandler->VideoDisplaySize());
    else
        playOn();
    _interactiveVideoOverlay->Hide();
    _interactiveVideoOverlay->HideIcons();
}

}
