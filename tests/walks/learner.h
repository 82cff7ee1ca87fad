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

    /// Returns true while a message is shown, for example because the content can't be played.
    static bool HasMessage() { return Onlooker::Find("OneButtonPopup"); }

    /// Plays the content until it counts as done. Returns the seconds between the last touch and that moment, or
    /// infinity if there was no touch at all. Returns nothing if the content closes or reports an error before it is
    /// done, or if it isn't done after `patience` seconds.
    static std::optional<double> Solve(double patience = 40 * 60)
    {
        double touched = -HUGE_VAL, done = 0;
        // A message counts as a failure only if the log also has a new error. Other messages are harmless: one says,
        // for example, that a picture was saved.
        const int errors = ErrorCount();
        const uint32_t listening = ContentPlayer::ItemDone.Add(nullptr, [&done] { done = Time::UnscaledNow(); });
        Learner learner(Manner::AllRight);
        for (const double end = Time::UnscaledNow() + patience; !done && Time::UnscaledNow() < end;) {
            WaitFor([&done] { return done > 0 || !ContentPlayProgressHandler::IsPlaying(); }, 1.5);
            if (!ContentPlayProgressHandler::IsPlaying() || (HasMessage() && ErrorCount() > errors))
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
    /// The exercise that is being played; in an assessment, the question.
    static ActivityBase* Exercise()
    {
        ActivityBase* found = nullptr;
        for (ActivityBase& activity : All<ActivityBase>())
            if (!found || found->Content()._contentType == ContentType::Assessment)
                found = &activity;
        return found;
    }

    /// Makes a move in an activity, such as a book of letters. The function's name means "without ActivityBase":
    /// templates are derived from that class, but activities aren't.
    void WithoutActivity()
    {
        if (TapIfThere("Cover"))
            return;
        std::vector<Ref<const Object>> items; // Refs, because the items are deleted when the next page opens
        for (const letters::OnPressCharacters& item : All<letters::OnPressCharacters>())
            items.push_back(&item.Owner());
        for (const Ref<const Object>& item : items)
            if (item)
                Stroke(*item, *item);
        if (items.empty() && !KnowHow::TakeStep() && _attempt._manner == Manner::AllRight)
            _curiosity.Touch();
    }

    /// Looks at each page for a moment, and taps "Like" at the end of the book.
    bool ReadBook() const
    {
        // A book is open if one of these objects is visible. "Alone" is a button on the cover. The others belong to
        // a story book, a phonic book, and a picture book or scanned book.
        constexpr const char* Parts[] = {"Alone", "Book/RightPage", "Sheets", "Paper"};
        if (std::ranges::none_of(Parts, Onlooker::Find))
            return false;
        if (TapIfThere("Like"))
            TapIfThere("Read");
        else if (Onlooker::Find("Paper") && _attempt._number % 50 == 0) // a scanned book ends only with Back
            TapIfThere("Back");
        else if (!TapIfThere("Listen") && !TapIfThere("Next") && _attempt._number % 6 == 0)
            Hand::Stroke({{Screen::Width() / 2 - 500, 700}, {Screen::Width() / 2 + 500, 700}});
        return true;
    }

    /// Drags an answer to its target. Prefers a right answer, because the target refuses wrong ones. If the attempt has
    /// to be wrong, drops the answer below the target. Returns false if there is nothing to drag.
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
        // Some questions can only be answered when a recording has been heard. Tap its Play button, and wait until the
        // recording has ended. If no Pause icon shows, the tap missed the button, and there is nothing to wait for.
        if (Onlooker::Find("ListenFirst") && TapIfThere("Play"))
            while (Onlooker::Find("ListenFirst") && Onlooker::Find("Play/Pause"))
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
