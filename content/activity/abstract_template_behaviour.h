#pragma once
#include "content/activity/abstract_activity.h"
#include "core/extensions/done.h"
#include <algorithm>

/// What all lesson templates share: sounds and feedback for answers, and the steps of a page. Derive a template from
/// AbstractTemplateBehaviour below, which also reads the template's input.
class LessonActivity : public ActivityBase {
public:
    const ::TemplatesCommonData& TemplatesCommonData() override;

    /// These two play the sound for a right or a wrong answer, then call `then`. Where no feedback is allowed, as in
    /// some assessments, they call `then` at once. To make the owl on the screen react as well, add a line to the
    /// template's data file, such as "answeredRight": "Owl:Animation.PlayClip(Cheer)"
    void OnCorrectAttempt(Action then) override;
    void OnWrongAttempt(Action then) override;

protected:
    /// Shows and says the feedback that the content has for the present page, then calls `callback`. If there is no
    /// feedback, or none is allowed, it calls `callback` at once.
    void PlayFeedback(Action callback, bool touchAllowedWhilePlaying);
    /// Like the function above, but shows `feedbackObject` in place of the usual panel, and does so even where no
    /// feedback is allowed.
    void PlayFeedback(Object& feedbackObject, Action callback);

    // Routines for the steps of a page. Each ends when its sound has ended, was cut off, or can't be played.
    Routine SayRight(); // plays the sound for a right answer, like OnCorrectAttempt
    Routine SayWrong(); // plays the sound for a wrong answer, like OnWrongAttempt
    /// Plays `sound` and lets the owl react, even where no feedback is allowed.
    Routine SayAnswer(bool isRight, Clip sound);
    Routine SayTryAgain();
    Routine SayWord(std::string audibleKey);
    Routine SayFeedback();                 // like PlayFeedback; the child can't touch anything meanwhile
    Routine FadeToNextPage(float seconds); // covers the screen, then ends; does nothing on the last page

    /// Plays one page. Templates override it. The routine has to end after the page's last sound.
    virtual Routine PlayPage() { co_return; }
    /// Plays all pages, then shows the result. `firstNumber` is the first page's number in Progress().ActivePage. Each
    /// page's feedback is looked up by this number: the school's content counts the pages of some templates from 0, and
    /// of others from 1.
    Routine PlayPages(int firstNumber = 0);
    /// Returns the index of the present page in the input.
    size_t PageIndex() const { return size_t(std::max(Progress().ActivePage - _firstPageNumber, 0)); }
    /// Call this as soon as the child has given a page's last answer, before any praise or correction. The page then
    /// counts one right attempt if `isRight`, otherwise none. If it was the last page, the activity counts as finished
    /// from now on, even if the child leaves.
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

/// Base of the lesson templates. U is the type of the template's input. A template overrides two functions. Each
/// override has to call the base class's version first:
///
///     PrepareDownloadables()   sets Progress().TotalPages and names the files of all pages
///     OnDataResolved()         shows the first page
///
/// On each page the template calls UpdateUI(), and counts each answer in Progress(). Right after a page's last answer
/// it calls ClosePage(isRight), then OnCorrectAttempt or OnWrongAttempt. After the last page it calls ShowResult().
///
/// A routine can wait for any function that takes a callback:
///
///     co_await Done([this](Action then) { PlayFeedback(then, false); });
template <class U>
class AbstractTemplateBehaviour : public AbstractActivity<U, LessonActivity> {
    using Activity = AbstractActivity<U, LessonActivity>;
    DESCRIBE(AbstractTemplateBehaviour, Activity)
};
