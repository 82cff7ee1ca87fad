#pragma once
#include <algorithm>
#include <vector>

/// For activities that want more than taps, and things dragged to where they know they belong. `tests/know_how.cpp` in
/// the activity's folder tells how one step is done by finger:
///
///     const KnowHow Pieces([] { ... return hasTouchedAnything; });
class KnowHow {
public:
    using Step = bool (*)();
    explicit KnowHow(Step step) { Steps().push_back(step); }

    static bool TakeStep()
    {
        return std::ranges::any_of(Steps(), [](Step step) { return step(); });
    }

private:
    static std::vector<Step>& Steps()
    {
        static std::vector<Step> steps;
        return steps;
    }
};
