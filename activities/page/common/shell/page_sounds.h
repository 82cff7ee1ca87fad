#pragma once
#include "engine/sound/clip.h"

/// The app's channels as activities use them. What is new on a channel cuts what was there.
namespace PageSounds {
void Say(Clip voice);
void Effect(Clip clip);
void Wrong(); // any of the wrong-answer sounds, on the voice's channel
}
