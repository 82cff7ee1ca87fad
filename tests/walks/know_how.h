#pragma once
#include "content/activity/activity_base.h"
#include "content/inputs/playable_input.h"
#include "tests/walks/fingers.h"
#include <algorithm>
#include <map>
#include <set>

/// What a child tries on a page of an exercise.
struct Attempt {
    enum class Manner { Mixed, AllRight, AllWrong }; // mixed: now and then something wrong

    Ref<ActivityBase> _activity;
    Manner _manner = Manner::Mixed;
    size_t _number = 0;

    bool IsWrong() const { return _manner == Manner::AllWrong || (_manner == Manner::Mixed && _number % 7 == 2); }
    template <class T>
    const T& Input() const
    {
        return *PlayableInput<T>(_activity->Content());
    }
    /// Returns the page that the child sees now, or null while the content begins or ends.
    template <class Page>
    const Page* PageOf(const std::vector<Page>& pages, int firstNumber = 0) const
    {
        const int page = _activity->Progress().ActivePage - firstNumber;
        return page >= 0 && page < int(pages.size()) ? &pages[size_t(page)] : nullptr;
    }
};

/// Tells the walks (tests that play all contents) how to solve an activity or a template.
///
/// Many need no KnowHow. The walks can solve an activity if the child only has to tap things, or to drag each thing to
/// its target. They can solve a template if the child has to drag the right option to the object named "Slot".
///
/// For any other activity or template, write a file `tests/know_how.cpp` in its folder. The file defines a KnowHow with
/// a function. The function does the next step by finger. It returns false if there was nothing to do.
///
/// For an activity:
///
///     static const KnowHow Pieces([] { ... return hasTouchedAnything; });
///
/// For a template, with its number in ContentType:
///
///     static const KnowHow Rhymes(ContentType(58), [](const Attempt& attempt) { ... });
class KnowHow {
public:
    using Step = bool (*)();
    using Answer = bool (*)(const Attempt&);

    explicit KnowHow(Step step) { Steps().push_back(step); }
    KnowHow(ContentType type, Answer answer) { Answers()[type] = answer; }
    KnowHow(std::initializer_list<ContentType> types, Answer answer)
    {
        for (const ContentType type : types)
            Answers()[type] = answer;
    }

    static bool TakeStep()
    {
        return std::ranges::any_of(Steps(), [](Step step) { return step(); });
    }
    static bool TryAnswer(const Attempt& attempt)
    {
        const auto known = Answers().find(attempt._activity->Content()._contentType);
        return known != Answers().end() && known->second(attempt);
    }

private:
    static std::vector<Step>& Steps()
    {
        static std::vector<Step> steps;
        return steps;
    }
    static std::map<ContentType, Answer>& Answers()
    {
        static std::map<ContentType, Answer> answers;
        return answers;
    }
};

/// Lists the templates in which a page stays until the child has found the right answer. Such a template adds itself to
/// the list in its `tests/know_how.cpp`:
///
///     static const UntilRight Kinds{ContentType(58)};
class UntilRight {
public:
    UntilRight(std::initializer_list<ContentType> types) { All().insert(types); }
    static bool Has(ContentType type) { return All().contains(type); }

private:
    static std::set<ContentType>& All()
    {
        static std::set<ContentType> all;
        return all;
    }
};
