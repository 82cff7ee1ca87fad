#include "content/activity/abstract_template_behaviour.h"
#include "content/activity/templates_common_data.h"
#include "engine/scene/data.h"

const ::TemplatesCommonData& LessonActivity::TemplatesCommonData()
{
    return *Packed<::TemplatesCommonData>("Scriptable_Objects/TemplatesCommonData");
}

void LessonActivity::OnCorrectAttempt(IActivityOption*, Action then)
{
    PlayAnswerSound(TemplatesCommonData().GetChimeSFX(), std::move(then));
}
void LessonActivity::OnWrongAttempt(IActivityOption*, Action then)
{
    PlayAnswerSound(TemplatesCommonData().GetDingSFX(), std::move(then));
}

void LessonActivity::PlayFeedback(Action callback, bool) { callback(); }
void LessonActivity::PlayFeedback(Object&, Action callback) { callback(); }

// ---- pages ----

Routine LessonActivity::PlayPages()
{
    int& page = Progress().ActivePage;
    for (page = 0; page < Progress().TotalPages; ++page) {
        UpdateUI();
        SetUIInteractivity(true);
        co_await PlayPage();
    }
    ShowResult();
}

void LessonActivity::CloseAttempts(bool isWon)
{
    if (!HasHostKeepingScore())
        Progress().TotalAttempts() = 0;
    if (!HasHostKeepingScore() || !isWon)
        Progress().CorrectAttempts() = 0;
}
