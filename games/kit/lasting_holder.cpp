#include "core/single/persistent_singleton.h"

namespace PuzzleKit {

/// Put this on an object with scenery, such as bubbles, that must stay when the scene changes.
class Bubbles final : public PersistentSingleton<Bubbles> {
    DESCRIBE(Bubbles, PersistentSingleton<Bubbles>)
};

COMPONENT(Bubbles);

}
