#pragma once
#include "engine/core.h"

namespace adventure {

/// What the hero meets if he runs on to the right, and how he gets over it.
struct WayAhead {
    enum Kind { Free, Hurry, Wall, HighWall, Brink, Animal } _kind = Free; // Hurry: the ground will fall
    float _jumpsFrom = 0;   // the place, in the world, from where a jump gets over it
    float _landsBy = 0;     // ... and he should come down
    bool _isClosed = false; // none does, at least not now

    static WayAhead Look();
};

}
