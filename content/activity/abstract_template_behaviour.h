#pragma once
#include "content/activity/abstract_activity.h"
#include "core/extensions/done.h"
#include <algorithm>

/// What all lesson templates share: sounds and feedback for answers, and the steps of a page. Derive a template from
/// AbstractTemplateBehaviour below, which also reads the template's input.
class LessonActivity : public ActivityBase {
public:
    const ::TemplatesCommonData& TemplatesCommonData() override;

    /// These two functions are for a right and a wrong answer. They raise the event _answeredRight or _answeredWrong,
    /// play a sound, then call `then`. Where no feedback is allowed, as in some assessments, they only call `then`.
    ///
    /// Objects on the page can react to the events. Data files write the events' names without the underscore. For
    /// example, this line in the template's data file makes the owl cheer:
    ///
    ///     "answeredRight": "Owl:Animation.PlayClip(Cheer)"
    void OnCorrectAttempt(Action then) override;
    void OnWrongAttempt(Action then) override;

protected:
    /// Shows and says the feedback that the content has for the present page, then calls `callback`. If there is no
    /// feedback, or none is allowed, it calls `callback` at once.
    void PlayFeedback(Action callback, bool touchAllowedWhilePlaying);
    /// Like the function above, but shows `feedbackObject` in place of the usual panel. This function doesn't check
    /// whether feedback is allowed: that is up to the caller.
    void PlayFeedback(Object& feedbackObject, Action callback);

    // Routines for the steps of a page. Each ends when its sound has ended, was cut off, or can't be played.
    Routine SayRight(); // plays the sound for a right answer, like OnCorrectAttempt
    Routine SayWrong(); // plays the sound for a wrong answer, like OnWrongAttempt
    /// Plays `sound` and raises _answeredRight or _answeredWrong, even in assessments that allow no feedback. If your
    /// template should be silent in these assessments, use SayRight() and SayWrong() instead.
    Routine SayAnswer(bool isRight, Clip sound);
    Routine SayTryAgain();
    Routine SayWord(std::string audibleKey);
    Routine SayFeedback(); // like PlayFeedback; the child can't touch anything meanwhile
    /// Use this at the end of PlayPage(). It darkens the screen, and ends when the screen is dark. The child then
    /// doesn't see how the next page replaces the old one. The screen gets bright again by itself. On the last page,
    /// this routine does nothing.
    Routine FadeToNextPage(float seconds);

    /// Plays one page. Templates override this. When this routine ends, the next page or the result appears at once.
    /// Therefore, the routine has to wait until the page's last sound has ended.
    virtual Routine PlayPage() { co_return; }
    /// Plays all pages, then shows the result. Progress().ActivePage is the number of the present page, and
    /// `firstNumber` that of the first page. Leave `firstNumber` at 0, unless the school's feedback for your template
    /// numbers the pages from 1.
    Routine PlayPages(int firstNumber = 0);
    /// Returns the index of the present page in the input.
    size_t PageIndex() const { return size_t(std::max(Progress().ActivePage - _firstPageNumber, 0)); }
    /// Call this as soon as the child has given a page's last answer, before any praise or correction. `isRight` tells
    /// whether the page counts as answered correctly. Once the last page is closed, the activity counts as finished,
    /// even if the child leaves during the praise.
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

/// Base of the lesson templates. U is the type of the template's input. docs/new-template.md shows a whole template.
///
/// A template usually overrides three functions. The first two have to call the base class's version first.
///
///     PrepareDownloadables()   sets Progress().TotalPages and adds the files of all pages to the downloads
///     OnDataResolved()         starts the first page with Start(PlayPages())
///     PlayPage()               plays one page
///
/// In PlayPage(), count each answer in Progress().TotalAttempts(). After the page's last answer, call ClosePage(), then
/// wait for SayRight() or SayWrong().
///
/// If your template doesn't use PlayPages(), call UpdateUI() for each new page, and ShowResult() after the last page.
///
/// A routine can wait for any function that takes a callback:
///
///     co_await Done([this](Action then) { PlayFeedback(then, false); });
template <class U>
class AbstractTemplateBehaviour : public AbstractActivity<U, LessonActivity> {
    using Activity = AbstractActivity<U, LessonActivity>;
    DESCRIBE(AbstractTemplateBehaviour, Activity)
};
