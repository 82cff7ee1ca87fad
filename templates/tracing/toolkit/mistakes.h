#pragma once
#include "engine/sound/clip.h"

namespace tracing {

/// What a child hears of them: "oops", and who makes one after the other is told where to begin.
class Mistakes {
public:
    void Say(Clip beginHere);
    void Forget() { _count = 0; }

private:
    int _count = 0;
};

}
