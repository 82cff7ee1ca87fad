#pragma once
#include <string>

/// Three children who can't read open each exercise and activity, and don't know what to do. The first one does
/// nothing: within half a minute it must be told and shown again what to do, and copying the shown gesture must be
/// right. The second only taps, and the third drops each card beside its place: they must be told and shown within ten
/// seconds of the third useless try. All three also get each exercise as a question of an assessment. If exercises
/// differ only in their data, only the first one is played.
struct LeftAlone {
    /// `which`: an id, a type, "all", or a share of all: "3/8" is the third of eight. Returns false if one of them
    /// left a child without help.
    [[nodiscard]] static bool Run(const std::string& which);
    static void BothHere(); // the first two children, on the present screen; throws if one gets no help
};
