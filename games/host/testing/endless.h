#pragma once
#include "games/host/ui_controller.h"
#include <algorithm>
#include <gtest/gtest.h>

// Long runs of the games that have no end. They are too slow for every build, so their names begin with DISABLED_:
//     build/playing_tube_race_test --gtest_also_run_disabled_tests --gtest_filter='*TenMinutes*' --gtest_random_seed=7
namespace Endless {

inline void Seed() { Random::Seed(GTEST_FLAG_GET(random_seed)); }

inline size_t ObjectsFrom(const Object& top) // counts the object and everything below it, hidden objects, too
{
    size_t count = 1;
    for (size_t i = 0; i < top.ChildCount(); ++i)
        count += ObjectsFrom(top.Child(i));
    return count;
}

/// Plays a game for ten minutes. `playOn` plays for a moment, and returns true as long as the game isn't over. The test
/// fails if the game ends, or if it has over 25 % more objects at the end than at the beginning. Smaller differences
/// are chance.
inline void PlayTenMinutes(const Object& game, auto playOn)
{
    size_t early = 0, late = 0;
    for (const double start = Time::Now(); Time::Now() < start + 600;) {
        ASSERT_TRUE(playOn()) << "over after " << Time::Now() - start << " s";
        if (const double passed = Time::Now() - start; passed < 90)
            early = std::max(early, ObjectsFrom(game));
        else if (passed > 540)
            late = std::max(late, ObjectsFrom(game));
    }
    std::printf("objects: %zu early, %zu late\n", early, late);
    EXPECT_LE(late, early + early / 4);
}

}
