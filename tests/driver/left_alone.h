#pragma once
#include <string>

/// Tests whether the app helps children who can't read and don't know what to do. Three such children open each
/// exercise and activity:
/// - The first child does nothing. Within half a minute after the introduction, a voice must say again what to do, and
///   a hand must show it. The child then copies what the hand does. This must not count as a mistake.
/// - The second child only taps where taps do nothing. After three taps, voice and hand must help within ten seconds.
/// - The third child drops cards where they don't belong. After three cards, the same help must come.
///
/// Exercises are also tested as questions of an assessment. If several exercises differ only in their data, Run("all")
/// tests only the first of them.
struct LeftAlone {
    /// `which`: an id, a type, or "all". "3/8" divides "all" into eight parts and tests only the third part. Returns
    /// false if any child was left without help.
    [[nodiscard]] static bool Run(const std::string& which);
    /// Tests only the present screen, with a child who first does nothing and then taps where taps do nothing. Throws
    /// std::runtime_error if the app leaves the child without help.
    static void BothHere();
};
