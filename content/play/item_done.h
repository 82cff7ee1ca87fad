#pragma once
#include "engine/core.h"

// Events with which an item says how it is going. They decide what happens if the child leaves the item now.
namespace ContentPlayer {

/// Raise this when the child has done the item, before you praise the child: ItemDone.Raise(). From then on the item
/// counts as done, even if the child goes elsewhere or the app ends during the praise.
inline Event<> ItemDone;

/// Raised if the child can't do the item, because something fails. The item stays undone, but the next one on the path
/// opens. If the item will never work on this device, the value is true, and the next one opens at once. If the item
/// may work next time, the value is false, and the next one opens after another failed try. To tell the child as well,
/// call GiveUp() or AskAgain() in trouble.h.
inline Event<bool> ItemCantBeDone;

/// Raised when the problem that ItemCantBeDone reported is over. If the child leaves after that, it doesn't count as a
/// failed try.
inline Event<> TroubleIsOver;

/// Raised with true when the item has to wait for files before it can show, and with false once it shows.
inline Event<bool> ItemIsAwaited;

}
