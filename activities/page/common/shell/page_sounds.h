#pragma once
#include "engine/core.h"
#include "engine/sound/clip.h"

/// The app's channels as activities use them. What is new on a channel cuts what was there.
namespace PageSounds {
void Say(Clip voice);
Routine Hear(Clip voice, float longer = 0); // says it, and lasts as long as it does and so much longer
void Effect(Clip clip);
void Wrong(); // any of the wrong-answer sounds, on the voice's channel
}
