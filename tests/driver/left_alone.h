#pragma once
#include <string>

/// A child who can't read opens each exercise and activity, and then doesn't know what to do. Within half a minute it
/// must hear and see again what that is, and a gesture that is shown must be right. Another one only taps, a third lets
/// each card go beside its place: they are told and shown within ten seconds of the third try in vain. All also meet
/// each exercise as a question of a test. Of those that differ in their data only, the first one stands for all.
struct LeftAlone {
    /// Which: an id, a type, "all", or a share of all such as "3/8". No if one of them left the child alone.
    [[nodiscard]] static bool Run(const std::string& which);
    static void BothHere(); // on the present screen, whatever it is; throws if one is left alone
};
