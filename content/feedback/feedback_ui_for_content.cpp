#include "content/feedback/feedback_ui_for_content.h"
#include "core/arabic/rtl_text.h"
#include "core/audio/voice_over_handler.h"
#include "core/extensions/done.h"

COMPONENT(FeedbackUIForContent);

void FeedbackUIForContent::ShowTextFeedback(const ActivityFeedback* activityFeedback, Action callback,
                                            bool touchAllowed)
{
    _background->_takesTouches = !touchAllowed;
    if (!activityFeedback || activityFeedback->_text.empty()) {
        _background->SetOpacity(0);
        _popup->Hide();
    }
    ShowAndSay(activityFeedback, std::move(callback));
}

void FeedbackUIForContent::ShowCustomUIFeedback(const ActivityFeedback* activityFeedback, Object& feedbackObject,
                                                Action callback)
{
    feedbackObject.SetParent(_popup.Get(), Keep::Local);
    feedbackObject.SetPosition({});
    feedbackObject.Show();
    ShowAndSay(activityFeedback, std::move(callback));
}

void FeedbackUIForContent::ShowAndSay(const ActivityFeedback* activityFeedback, Action callback)
{
    _title->SetText(activityFeedback ? activityFeedback->_text : "");
    Start(Say(activityFeedback ? activityFeedback->GetAudioUrl() : "", std::move(callback)));
}

Routine FeedbackUIForContent::Say(std::string voice, Action then)
{
    constexpr float timeToRead = 3;
    if (voice.empty())
        co_await Seconds(timeToRead);
    else // waits until the voice has ended, or another voice has cut it off
        co_await Done([voice](Action ended) { VoiceOverHandler::instance()->PlayVO(voice, std::move(ended)); });
    RunAndClose(then);
}
