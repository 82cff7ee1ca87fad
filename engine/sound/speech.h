#pragma once
#include "clip.h"
#include "engine/scene/function.h"

namespace engine {

class Speaker;

/// Does any speaker play that passes the test, be it muted or not? What loops is music, or the sea.
bool IsAnyHeard(const Function<bool(const Speaker&)>& test = [](const Speaker&) { return true; });
bool DoesAnybodySpeak(); // in words

bool IsSentenceHeard(); // more than a word

/// Whoever knows a child's taps tells whether one in vain speaks now. That cuts nobody off.
inline bool (*IsSaidInVain)() = [] { return false; };
bool IsPolite(); // what begins to play now: it is heard only if nobody speaks

/// For what nobody has tapped for, such as what the child has to do: it is heard, whatever is tapped meanwhile.
void PlayAnyway(Speaker& speaker, Clip clip);

}
