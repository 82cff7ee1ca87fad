#pragma once
#include "engine/sound/clip.h"

namespace tracing {

/// What a child hears after a mistake: "oops", or after every third mistake in a row, where to begin.
class Mistakes {
public:
    void Say(Clip beginHere);
    void Forget() { _count = 0; }

private:
    int _count = 0;
};

}
