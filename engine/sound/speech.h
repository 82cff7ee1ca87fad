#pragma once
#include "clip.h"
#include "engine/scene/function.h"

namespace engine {

class Speaker;

/// Does any speaker that passes the test play, muted or not? Looping sounds don't count: they are music, or the sea.
bool IsAnyHeard(const Function<bool(const Speaker&)>& test = [](const Speaker&) { return true; });
bool DoesAnybodySpeak(); // whether any speaker plays speech, muted or not

bool IsSentenceHeard(); // speech that is longer than a word

/// True while speech that begins now would only answer a tap that does nothing. Such speech interrupts nobody. The code
/// that follows a child's taps sets this function.
inline bool (*IsSaidInVain)() = [] { return false; };
bool CanInterrupt(); // false: speech that begins now is only heard if nobody speaks already

/// Plays speech that no tap has asked for, such as what the child has to do. It is heard whatever the child taps
/// meanwhile.
void PlayAnyway(Speaker& speaker, Clip clip);

}
