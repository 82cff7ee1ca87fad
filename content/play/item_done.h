#pragma once
#include "engine/core.h"

// Events that tell how the present item is going. They decide what it means if the child leaves.
namespace ContentPlayer {

/// The item is done: from now on it counts, even if the child is led away or the app ends during the praise. Raise it
/// before praising the child at the end: ItemDone.Raise()
inline Event<> ItemDone;

/// The item can't be done. Raised with true if it will never work on this device, with false if it may work next time.
/// The item stays undone, but the next one on its path opens. GiveUp() and AskAgain() of trouble.h also tell the child.
inline Event<bool> ItemCantBeDone;

/// The problem that ItemCantBeDone reported is over: leaving from now on doesn't count as a failed try.
inline Event<> TroubleIsOver;

/// Raised with true while the item can't show yet because files are still on their way, and with false once it shows.
inline Event<bool> ItemIsAwaited;

}
