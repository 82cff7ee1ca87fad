#pragma once
#include "engine/core.h"
#include "engine/sound/clip.h"

/// The app's sound channels, as activities use them. A new sound on a channel cuts off the one before.
namespace PageSounds {
void Say(Clip voice);
/// One clip of a list. If the list is too short, the clip is empty, and the scene goes on in silence.
inline Clip From(const std::vector<Clip>& clips, size_t place) { return place < clips.size() ? clips[place] : Clip(); }
Routine Hear(Clip voice, float longer = 0); // plays the voice, and ends `longer` seconds after it
void Effect(Clip clip);
void Wrong(); // a random wrong-answer sound, on the voice's channel
}
