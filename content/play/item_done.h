#pragma once
#include "engine/core.h"

namespace ContentPlayer {

/// What plays is done: from now on it counts, also if the child is led away or the app ends during the praise. Whoever
/// praises at the end says so first: ItemDone.Raise()
inline Event<> ItemDone;

/// What plays can't be done, or not on this device; no: perhaps the next time. It stays undone, but what comes after it
/// on a path opens. Only for what nobody would see from outside: who lets an error through, or tells the child that
/// something doesn't work, needn't say it.
inline Event<bool> ItemCantBeDone;

/// What had gone wrong works now: whoever leaves from here on hasn't tried in vain.
inline Event<> TroubleIsOver;

}
