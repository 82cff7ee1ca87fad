#pragma once
#include <string>

namespace school {
class School;
}

/// Tests whether the app copes with everything that can happen from outside, such as a lost network or a message. Each
/// event is tried at every place in the app where a child can be. The events and places are listed in tests/events/.
/// After each event:
/// - the child must be able to return to the home screen by taps alone
/// - nothing of an earlier screen may be left
/// - the school must have recorded each result once, for the right child
struct Events {
    /// Returns false if a test has failed, or if `which` matches no test.
    /// - `which`: an event and a place, such as "killed at lesson"; * stands for any text. "3/8" runs the third of
    ///   eight shares of the tests. The shares leave out all tests that are known to fail (tests/events/open.txt), and
    ///   most tests that only repeat an event in another game or exercise.
    /// - `size`: the size of the screen in pixels, such as "1024x768"
    [[nodiscard]] static bool Run(const school::School& school, const std::string& which, const std::string& size);
};
