#pragma once
#include "engine/scene/function.h"

namespace engine {

class Speaker;

/// Does any speaker play that passes the test, be it muted or not? What loops is music, or the sea.
bool IsAnyHeard(const Function<bool(const Speaker&)>& test);
bool DoesAnybodySpeak(); // in words

/// Who has begun to say what is to be done. A tap that only says a word doesn't cut that off.
void NoteTask(const Speaker& speaker);
bool IsTaskHeard();

/// As long as it says yes, words that begin don't cut off who speaks. Then they aren't heard at all.
inline bool (*OnlyInSilence)() = [] { return false; };

}
