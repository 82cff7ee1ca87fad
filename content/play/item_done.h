#pragma once
#include "engine/core.h"

namespace ContentPlayer {

/// What plays is done: from now on it counts, also if the child is led away or the app ends during the praise. Whoever
/// praises at the end says so first: ItemDone.Raise()
inline Event<> ItemDone;

/// What plays can't be played, or not on this device. It stays undone, but what comes after it on a path opens.
inline Event<> ItemCantBeDone;

}
