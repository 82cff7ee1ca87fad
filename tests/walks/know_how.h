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
    /// The page that shows, or null while the content begins or ends.
    template <class Page>
    const Page* PageOf(const std::vector<Page>& pages, int firstNumber = 0) const
    {
        const int page = _activity->Progress().ActivePage - firstNumber;
        return page >= 0 && page < int(pages.size()) ? &pages[size_t(page)] : nullptr;
    }
};

/// The walks (tests that play all contents) can solve many contents by themselves. For each of the others,
/// `tests/know_how.cpp` in the folder of the activity or template defines a function that does the next step by finger,
/// and returns whether there was anything to do.
///
/// For an activity, unless it is enough to tap things, or to drag each one to its own target:
///
///     static const KnowHow Pieces([] { ... return hasTouchedAnything; });
///
/// For a template, unless its right option is dragged to the place named "Slot":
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

/// The kinds whose pages go on until the answer is right. They are named in the same file:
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
