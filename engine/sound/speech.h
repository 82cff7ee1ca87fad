#pragma once
#include "clip.h"
#include "engine/scene/function.h"

namespace engine {

class Speaker;

/// Returns true if `test` returns true for any speaker that is playing. Muted speakers count, too. Looping sounds
/// don't, as they are only music or background noise.
bool IsAnyPlaying(const Function<bool(const Speaker&)>& test = [](const Speaker&) { return true; });
bool DoesAnybodySpeak(); // whether any speaker plays speech, muted or not

bool IsSentenceHeard(); // speech that is longer than a word

/// Returns true if new speech must not interrupt a voice that is speaking, because the child's last tap was in vain
/// (useless). For example, the child has tapped a card that must be dragged. The app puts its own function here.
inline bool (*IsSaidInVain)() = [] { return false; };
bool CanInterrupt(); // true if new speech may interrupt a voice that is speaking

/// Plays speech that the app starts by itself, such as the explanation of a task. It interrupts any voice that is
/// speaking, even if the child has just made a useless tap.
void PlayAnyway(Speaker& speaker, Clip clip);

}
