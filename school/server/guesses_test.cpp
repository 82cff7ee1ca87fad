#include "school/server/guesses.h"
#include <gtest/gtest.h>

using namespace school;
using namespace std::chrono_literals;

/// Some children of a class mistype their codes. The others then have to wait although their codes are right, but not
/// for long.
TEST(Guesses, AClassGetsInAfterSomeHaveMistypedTheirCodes)
{
    Guesses guesses;
    for (int wrong = 0; wrong < 7; ++wrong)
        EXPECT_TRUE(guesses.WaitForTurn("192.168.1.1", Guesses::Code::Wrong));
    const auto begun = std::chrono::steady_clock::now();
    for (int child = 0; child < 25; ++child)
        EXPECT_TRUE(guesses.WaitForTurn("192.168.1.1", Guesses::Code::Right));
    const auto waited = std::chrono::steady_clock::now() - begun;
    EXPECT_GT(waited, 500ms) << "a guess isn't told from a slip";
    EXPECT_LT(waited, 3s);
}
