#pragma once
#include "engine/core.h"
#include "engine/sound/clip.h"

/// The app's channels as activities use them. What is new on a channel cuts what was there.
namespace PageSounds {
void Say(Clip voice);
/// One of a list. Where the data have too few, it is silent and the scene goes on.
inline Clip From(const std::vector<Clip>& clips, size_t place) { return place < clips.size() ? clips[place] : Clip(); }
Routine Hear(Clip voice, float longer = 0); // says it, and lasts as long as it does and so much longer
void Effect(Clip clip);
void Wrong(); // any of the wrong-answer sounds, on the voice's channel
}
