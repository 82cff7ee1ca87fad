#pragma once
#include "clip.h"
#include "engine/scene/function.h"

namespace engine {

class Speaker;

/// Returns true if a speaker is playing for which `test` returns true. Muted speakers count, too. Looping sounds don't,
/// as they are only music or background noise.
bool IsAnyHeard(const Function<bool(const Speaker&)>& test = [](const Speaker&) { return true; });
bool DoesAnybodySpeak(); // whether any speaker plays speech, muted or not

bool IsSentenceHeard(); // speech that is longer than a word

/// Returns true if new speech would only be the reaction to a useless tap. Such speech must not interrupt a voice that
/// is speaking. The engine doesn't know which taps are useless, so the app puts its own function here.
inline bool (*IsSaidInVain)() = [] { return false; };
bool CanInterrupt(); // true if new speech may interrupt a voice that is speaking

/// Plays speech that the app starts by itself, such as the explanation of a task. It interrupts any voice that is
/// speaking, even if the child has just made a useless tap.
void PlayAnyway(Speaker& speaker, Clip clip);

}
