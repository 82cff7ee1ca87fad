#pragma once
#include "content/activity/abstract_activity.h"
#include "core/extensions/done.h"
#include <algorithm>

/// The part of AbstractTemplateBehaviour that doesn't depend on the type of the input.
class LessonActivity : public ActivityBase {
public:
    const ::TemplatesCommonData& TemplatesCommonData() override;

    /// Plays a sound, then calls `then`. Where no feedback is allowed, as in some assessments, calls `then` at once. A
    /// template's data file can add the owl's reaction: "answeredRight": "Owl:Animation.PlayClip(Cheer)"
    void OnCorrectAttempt(Action then) override;
    void OnWrongAttempt(Action then) override;

protected:
    /// Shows and says the feedback that the content has for the present page, then calls back. Calls back at once if
    /// there is no feedback or none is allowed.
    void PlayFeedback(Action callback, bool touchAllowedWhilePlaying);
    /// Like the first PlayFeedback, but shows this object instead of a text, even where no feedback is allowed.
    void PlayFeedback(Object& feedbackObject, Action callback);

    // Steps of a page. Each ends when its sound has ended, was cut off, or can't be played.
    Routine SayRight();                          // does what OnCorrectAttempt does
    Routine SayWrong();                          // does what OnWrongAttempt does
    Routine SayAnswer(bool isRight, Clip sound); // plays this sound, and the owl reacts, even where the child is graded
    Routine SayTryAgain();
    Routine SayWord(std::string audibleKey);
    Routine SayFeedback();                 // blocks touches until it ends
    Routine FadeToNextPage(float seconds); // ends once the screen is covered; does nothing on the last page

    /// Plays one page, and ends after its last sound. Templates override it.
    virtual Routine PlayPage() { co_return; }
    /// Plays all pages, then shows the result; the last page stays the active one. `firstNumber` is the first page's
    /// ActivePage: 0 in some templates, 1 in others. The school's content names each page's feedback by that number.
    Routine PlayPages(int firstNumber = 0);
    /// The index of the active page in the input.
    size_t PageIndex() const { return size_t(std::max(Progress().ActivePage - _firstPageNumber, 0)); }
    /// Call this as soon as a page has its last answer, before any praise or correction. The page then counts as one
    /// right attempt if `isRight`, else as none. A child who leaves the last page after this call has finished.
    void ClosePage(bool isRight);

private:
    void FollowAnswer(Event<>& answered, Clip sound, Action then);
    Routine PlayAndThen(Clip sound, Action then);
    Event<> _answeredRight;
    Event<> _answeredWrong;
    int _firstPageNumber = 0;
    bool _isPageClosed = false;

    DESCRIBE(LessonActivity, ActivityBase, _answeredRight, _answeredWrong)
};

/// Base of the lesson templates. A template overrides two steps. Each override first calls the step of this base class:
///
///     PrepareDownloadables()   sets Progress().TotalPages and names the files of all pages
///     OnDataResolved()         shows the first page
///
/// On each page the template calls UpdateUI(), and counts each answer in Progress(). Right after a page's last answer
/// it calls ClosePage(isRight), then OnCorrectAttempt or OnWrongAttempt. After the last page it calls ShowResult().
///
/// A routine can wait for any function that takes a callback:
/// co_await Done([this](Action then) { PlayFeedback(then, false); });
template <class U>
class AbstractTemplateBehaviour : public AbstractActivity<U, LessonActivity> {
    using Activity = AbstractActivity<U, LessonActivity>;
    DESCRIBE(AbstractTemplateBehaviour, Activity)
};
