#pragma once
#include "engine/sound/clip.h"

namespace tracing {

/// Plays what a child hears after a mistake. This is "oops", but after every third mistake in a row, the child hears
/// where to begin.
class Mistakes {
public:
    void Say(Clip beginHere);
    void Forget() { _count = 0; }

private:
    int _count = 0;
};

}
