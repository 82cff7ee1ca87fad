#pragma once
#include "engine/core.h"
#include "engine/sound/clip.h"

/// Plays the sounds of activities. There is one channel for voices and one for effects. A new sound interrupts the one
/// before on the same channel.
namespace PageSounds {
void Say(Clip voice);
/// Returns one clip of a list. If the list is too short, returns an empty clip: then the scene goes on without this
/// sound.
inline Clip From(const std::vector<Clip>& clips, size_t place) { return place < clips.size() ? clips[place] : Clip(); }
Routine Hear(Clip voice, float longer = 0); // plays the voice; the routine ends `longer` seconds after the voice
void Effect(Clip clip);
void Wrong(); // plays a random sound for wrong answers, on the channel for voices
}
