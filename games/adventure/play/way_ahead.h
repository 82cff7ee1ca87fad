#pragma once
#include "engine/core.h"

namespace adventure {

/// What the hero would meet if he ran on to the right from where he stands.
struct WayAhead {
    enum Kind { Free, Wall, Brink, Danger } _kind = Free;
    float _distance = 0;    // from his middle
    bool _isClosed = false; // no jump leads over it, at least not now

    static WayAhead Look();
};

}
