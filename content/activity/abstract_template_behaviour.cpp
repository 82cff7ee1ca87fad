#include "content/activity/abstract_template_behaviour.h"
#include "backend/services/metadata_service.h"
#include "content/activity/templates_common_data.h"
#include "content/feedback/feedback_ui_for_content.h"
#include "core/audio/voice_over_handler.h"
#include "engine/scene/data.h"
#include "engine/ui/canvas.h"
#include "shell/screens/ui_manager.h"

const ::TemplatesCommonData& LessonActivity::TemplatesCommonData()
{
    return *Packed<::TemplatesCommonData>("Scriptable_Objects/TemplatesCommonData");
}

void LessonActivity::OnCorrectAttempt(Action then)
{
    FollowAnswer(_answeredRight, TemplatesCommonData().GetChimeSFX(), std::move(then));
}
void LessonActivity::OnWrongAttempt(Action then)
{
    FollowAnswer(_answeredWrong, TemplatesCommonData().GetDingSFX(), std::move(then));
}

void LessonActivity::FollowAnswer(Event<>& answered, Clip sound, Action then)
{
    if (ConfigParams().IsFeedbackAllowed()) {
        answered.Raise();
        if (sound)
            return (void)Start(PlayAndThen(sound, std::move(then)));
    }
    if (then)
        then();
}

/// Calls `then` even if another sound cuts this one off.
Routine LessonActivity::PlayAndThen(Clip sound, Action then)
{
    co_await Tried(Done([this, sound](Action ended) { PlayAudioFromClip(sound, std::move(ended)); }));
    if (then)
        then();
}

// ---- what the owl says ----

void LessonActivity::PlayFeedback(Action callback, bool touchAllowedWhilePlaying)
{
    const ActivityFeedback* feedback =
        ConfigParams().IsFeedbackAllowed() ? Metadata().GetFeedback(CurrentQuestionStatementId()) : nullptr;
    if (!feedback)
        return callback();
    UIManager::LoadUI<FeedbackUIForContent>(true).ShowTextFeedback(feedback, While(this, std::move(callback)),
                                                                   touchAllowedWhilePlaying);
}

void LessonActivity::PlayFeedback(Object& feedbackObject, Action callback)
{
    const ActivityFeedback* feedback = Metadata().GetFeedback(CurrentQuestionStatementId());
    if (!feedback)
        return callback();
    UIManager::LoadUI<FeedbackUIForContent>(true).ShowCustomUIFeedback(feedback, feedbackObject,
                                                                       While(this, std::move(callback)));
}

// ---- steps of a page ----

Routine LessonActivity::SayRight()
{
    co_await Tried(Done([this](Action then) { OnCorrectAttempt(std::move(then)); }));
}

Routine LessonActivity::SayWrong()
{
    co_await Tried(Done([this](Action then) { OnWrongAttempt(std::move(then)); }));
}

Routine LessonActivity::SayAnswer(bool isRight, Clip sound)
{
    (isRight ? _answeredRight : _answeredWrong).Raise();
    return PlayAndThen(sound, nullptr);
}

Routine LessonActivity::SayTryAgain() { return PlayAndThen(TemplatesCommonData()._tryAgainAudio, nullptr); }

Routine LessonActivity::SayWord(std::string audibleKey)
{
    if (const std::string voice = GetAudioUrl(audibleKey, false); !voice.empty())
        co_await Tried(Done([&voice](Action then) { VoiceOverHandler::instance()->PlayVO(voice, std::move(then)); }));
}

Routine LessonActivity::SayFeedback()
{
    co_await Tried(Done([this](Action then) { PlayFeedback(std::move(then), false); }));
}

Routine LessonActivity::FadeToNextPage(float seconds)
{
    if (int(PageIndex()) + 1 < Progress().TotalPages)
        co_await Tried(Done([seconds](Action then) { UIManager::instance()->FadeEffect(seconds, std::move(then)); }));
}

// ---- pages ----

Routine LessonActivity::PlayPages(int firstNumber)
{
    _firstPageNumber = firstNumber;
    for (int index = 0; index < Progress().TotalPages; ++index) {
        Progress().ActivePage = index; // UpdateUI() finds the instruction and the question by this index
        UpdateUI();
        Progress().ActivePage = firstNumber + index;
        SetUIInteractivity(true);
        _isPageClosed = false;
        // A failure after ClosePage() does no harm: the child has already given the page's last answer.
        if (!co_await Tried(PlayPage()) && !_isPageClosed)
            co_return OnRoutineFailed();
    }
    ShowResult();
}

void LessonActivity::ClosePage(bool isRight)
{
    _isPageClosed = true;
    Progress().CorrectAttempts() = isRight;
    if (isRight)
        TemplateCanvasGroup().SetTakesTouches(false); // further taps are no mistakes; Back still works
    if (int(PageIndex()) + 1 >= Progress().TotalPages)
        NoteDone();
}
