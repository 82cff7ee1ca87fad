#pragma once
#include "clip.h"
#include "engine/scene/function.h"

namespace engine {

class Speaker;

/// Does any speaker play that passes the test, be it muted or not? What loops is music, or the sea.
bool IsAnyHeard(const Function<bool(const Speaker&)>& test);
bool DoesAnybodySpeak(); // in words

bool IsSentenceHeard(); // more than a word

/// Whoever knows a child's taps says when they are in vain. What such a tap says cuts nobody off: then it isn't heard.
inline bool (*IsTapInVain)() = [] { return false; };
bool MustYield();

/// What the child has to do: it is heard, whatever is tapped meanwhile.
void SayTask(Speaker& speaker, Clip task);

}
