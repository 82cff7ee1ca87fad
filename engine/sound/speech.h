#pragma once
#include "clip.h"
#include "engine/scene/function.h"

namespace engine {

class Speaker;

/// Does any speaker play that passes the test, be it muted or not? What loops is music, or the sea.
bool IsAnyHeard(const Function<bool(const Speaker&)>& test = [](const Speaker&) { return true; });
bool DoesAnybodySpeak(); // in words

bool IsSentenceHeard(); // more than a word

/// Whoever knows a child's taps tells what may be said now. What a tap in vain says cuts nobody off, and isn't heard at
/// all while the child is about to be told what to do.
enum class Manners : uint8_t { Speaks, Yields, IsSilent };
inline Manners (*MannersOfTap)() = [] { return Manners::Speaks; };
Manners MannersNow();

/// For what nobody has tapped for, such as what the child has to do: it is heard, whatever is tapped meanwhile.
void PlayAnyway(Speaker& speaker, Clip clip);

}
