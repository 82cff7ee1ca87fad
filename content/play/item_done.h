#pragma once
#include "engine/core.h"

// Events with which an item says how it is going. They decide what happens if the child leaves the item now.
namespace ContentPlayer {

/// Raise this when the child has done the item, before you praise the child: ItemDone.Raise(). From then on the item
/// counts as done, even if the child goes elsewhere or the app ends during the praise.
inline Event<> ItemDone;

/// Raise this if the child can't finish the item, for example because a file is missing. Then the next item of the
/// lesson can open although this one isn't done. The value says when:
/// - true: after this try, because the item will never work on this device
/// - false: after a second failed try, because the item may work next time
///
/// GiveUp() and AskAgain() in trouble.h raise this event, and also tell the child.
inline Event<bool> ItemCantBeDone;

/// Raised when the problem that ItemCantBeDone reported is over. If the child leaves after that, it doesn't count as a
/// failed try.
inline Event<> TroubleIsOver;

/// Raised with true when the child has to wait for the item's files, and with false when the waiting is over.
inline Event<bool> ItemIsAwaited;

}
