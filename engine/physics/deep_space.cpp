#include "flat.h"

namespace engine {

/// Empty so far.
Space& Space::Deep()
{
    static FlatSpace& space = *new FlatSpace;
    return space;
}

}
