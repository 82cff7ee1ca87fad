#pragma once
#include "engine/core.h"

// How a child gets on with what plays, told by who knows it. That says what it means if the child leaves.
namespace ContentPlayer {

/// It is done: from now on it counts, also if the child is led away or the app ends during the praise. Whoever praises
/// at the end says so first: ItemDone.Raise()
inline Event<> ItemDone;

/// It can't be done, or not on this device; no: perhaps the next time. It stays undone, but what comes after it on a
/// path opens. Who also has to tell the child calls GiveUp() or AskAgain() of trouble.h.
inline Event<bool> ItemCantBeDone;

/// What had gone wrong works now: whoever leaves from here on hasn't tried in vain.
inline Event<> TroubleIsOver;

/// Nothing of it can be seen, as something has yet to come; no: it is there.
inline Event<bool> ItemIsAwaited;

}
