#pragma once
#include "activities/letters/letter_books.h"
#include "activities/page/common/dragging/dragged_object.h"
#include "activities/page/common/shell/page_activity.h"
#include "content/activity/activity_option.h"
#include "content/play/item_done.h"
#include "content/progress/content_play_progress_handler.h"
#include "engine/scene/log.h"
#include "engine/scene/screen.h"
#include "tests/walks/curiosity.h"
#include "tests/walks/know_how.h"
#include "tests/walks/walk.h"

/// Does what a page of a lesson asks, a move at a time.
class Learner {
public:
    using Manner = Attempt::Manner;

    explicit Learner(Manner manner = Manner::Mixed) { _attempt._manner = manner; }

    void Move()
    {
        ++_attempt._number;
        _attempt._activity = Exercise();
        if (!PageActivity::Instance && ReadBook())
            return;
        if (PutInPlace())
            return;
        if ((Onlooker::Find("AllAnswered") && TapIfThere("Finish")) || !_attempt._activity)
            return WithoutActivity();
        if (!KnowHow::TryAnswer(_attempt))
            Choose();
    }

    /// That something is wrong with what plays.
    static bool IsTold() { return Onlooker::Find("OneButtonPopup"); }

    /// Until it counts as done or has gone. Answers how many seconds after the last touch it was done, for ever if
    /// nobody has touched anything; none: it never was.
    static std::optional<double> Solve(double patience = 40 * 60)
    {
        double touched = -HUGE_VAL, done = 0;
        const int errors = ErrorCount(); // without any it is told of something good, as of a picture that was saved
        const uint32_t listening = ContentPlayer::ItemDone.Add(nullptr, [&done] { done = Time::UnscaledNow(); });
        Learner learner(Manner::AllRight);
        for (const double end = Time::UnscaledNow() + patience; !done && Time::UnscaledNow() < end;) {
            WaitFor([&done] { return done > 0 || !ContentPlayProgressHandler::IsPlaying(); }, 1.5);
            if (!ContentPlayProgressHandler::IsPlaying() || (IsTold() && ErrorCount() > errors))
                break;
            const double before = Time::UnscaledNow();
            if (!done)
                learner.Move();
            if (Time::UnscaledNow() > before)
                touched = Time::UnscaledNow();
        }
        ContentPlayer::ItemDone.Remove(listening);
        return done ? std::optional(std::max(0.0, done - touched)) : std::nullopt;
    }

private:
    /// In an assessment, its question.
    static ActivityBase* Exercise()
    {
        ActivityBase* found = nullptr;
        for (ActivityBase& activity : All<ActivityBase>())
            if (!found || found->Content()._contentType == ContentType::Assessment)
                found = &activity;
        return found;
    }

    /// Books of letters, and activities from bundles.
    void WithoutActivity()
    {
        if (TapIfThere("Cover"))
            return;
        std::vector<Ref<const Object>> items; // the last one may end the page
        for (const letters::OnPressCharacters& item : All<letters::OnPressCharacters>())
            items.push_back(&item.Owner());
        for (const Ref<const Object>& item : items)
            if (item)
                Stroke(*item, *item);
        if (items.empty() && !KnowHow::TakeStep() && _attempt._manner == Manner::AllRight)
            _curiosity.Touch();
    }

    /// Looks at a page for a moment, and likes the book at its end.
    bool ReadBook() const
    {
        constexpr const char* Parts[] = {"Alone", "Book/RightPage", "Sheets", "Paper"}; // cover, story, song, scan
        if (std::ranges::none_of(Parts, Onlooker::Find))
            return false;
        if (TapIfThere("Like"))
            TapIfThere("Read");
        else if (Onlooker::Find("Paper") && _attempt._number % 50 == 0) // it has no other end
            TapIfThere("Back");
        else if (!TapIfThere("Listen") && !TapIfThere("Next") && _attempt._number % 6 == 0)
            Hand::Stroke({{Screen::Width() / 2 - 500, 700}, {Screen::Width() / 2 + 500, 700}});
        return true;
    }

    /// What is dragged on a page of pictures, first what fits. Once in a while it lands beside its place.
    bool PutInPlace() const
    {
        const DraggedObject* chosen = nullptr;
        for (const DraggedObject& thing : All<DraggedObject>())
            if (thing.IsOn() && thing.Target && !thing.HasLanded() && Hand::CanReach(thing.Owner()) &&
                (!chosen || (thing.Fits() && !chosen->Fits())))
                chosen = &thing;
        if (!chosen)
            return false;
        const Point place = Hand::Middle(chosen->Target->Owner());
        Hand::Drag(Hand::Middle(chosen->Owner()), _attempt.IsWrong() ? Point{place._x, 60} : place, 0.2f);
        return true;
    }

    void Choose() const
    {
        if (Onlooker::Find("ListenFirst") && TapIfThere("Play"))
            while (Onlooker::Find("ListenFirst") && Onlooker::Find("Play/Pause")) // a small hand may miss it
                SteppedClock::Wait(1);
        const Object* slot = Onlooker::Find("Slot");
        for (ActivityBase& question : All<ActivityBase>())
            for (const Ref<IActivityOption>& option : question.ActivityOptions())
                if (slot && option && option->IsCorrect != _attempt.IsWrong())
                    return Stroke(dynamic_cast<Component&>(*option).Owner(), *slot);
    }

    Attempt _attempt;
    Curiosity _curiosity;
};
