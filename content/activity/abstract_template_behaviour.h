#pragma once
#include "content/activity/abstract_activity.h"
#include "core/extensions/done.h"
#include <algorithm>

/// What the lesson templates have in common, whatever their input is.
class LessonActivity : public ActivityBase {
public:
    const ::TemplatesCommonData& TemplatesCommonData() override;

    /// A sound, then the next step. Assessments that allow no feedback go on at once.
    /// In the template's data file: "answeredRight": "Owl:Animation.PlayClip(Cheer)"
    void OnCorrectAttempt(Action then) override;
    void OnWrongAttempt(Action then) override;

protected:
    /// What the owl says about the present page; where there is nothing to say, the next step follows at once.
    void PlayFeedback(Action callback, bool touchAllowedWhilePlaying);
    void PlayFeedback(Object& feedbackObject, Action callback); // with something to look at, also in assessments

    // Steps of a page. Each ends with its sound, also when that is cut off, missing or broken.
    Routine SayRight();                          // OnCorrectAttempt
    Routine SayWrong();                          // OnWrongAttempt
    Routine SayAnswer(bool isRight, Clip sound); // the owl and this sound, also where the child is graded
    Routine SayTryAgain();
    Routine SayWord(std::string audibleKey);
    Routine SayFeedback();                 // no touches meanwhile
    Routine FadeToNextPage(float seconds); // ends while the screen is covered; at once on the last page

    /// One page from its first letter to its last sound.
    virtual Routine PlayPage() { co_return; }
    /// Plays all pages, then shows the result; the last one stays the active page. The number of a page, ActivePage,
    /// names its feedback in the school's content, where some templates count from 0 and others from 1.
    Routine PlayPages(int firstNumber = 0);
    size_t PageIndex() const { return size_t(std::max(Progress().ActivePage - _firstPageNumber, 0)); } // in the input
    /// To be said as soon as a page has got its last answer, before any praise or correction. It keeps one right
    /// attempt or none, and who leaves the last page from now on has finished.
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

/// Base of the lesson templates. A template overrides two steps, each of which calls the base's first:
///
///     PrepareDownloadables()   sets Progress().TotalPages and names the files of all pages
///     OnDataResolved()         shows the first page
///
/// On each page it calls UpdateUI(); for each answer it counts in Progress(). Right after the page's last answer comes
/// ClosePage(isRight), then OnCorrectAttempt or OnWrongAttempt; after the last page ShowResult(). What ends with a
/// callback can be waited for in a routine: co_await Done([this](Action then) { PlayFeedback(then, false); });
template <class U>
class AbstractTemplateBehaviour : public AbstractActivity<U, LessonActivity> {
    using Activity = AbstractActivity<U, LessonActivity>;
    DESCRIBE(AbstractTemplateBehaviour, Activity)
};
