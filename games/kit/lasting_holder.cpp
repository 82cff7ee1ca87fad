#include "core/single/persistent_singleton.h"

namespace PuzzleKit {

/// Holds scenery that goes on from scene to scene.
class Bubbles final : public PersistentSingleton<Bubbles> {
    DESCRIBE(Bubbles, PersistentSingleton<Bubbles>)
};

COMPONENT(Bubbles);

}
