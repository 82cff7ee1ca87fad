#pragma once
#include "engine/scene/values.h"

namespace engine {

// What reader and writer of JSON both have to know of a kind.

inline bool IsMap(const Kind& kind) { return kind._sort == Sort::List && !kind._name.empty(); }
inline bool IsOneOf(const Kind& kind) { return kind._sort == Sort::Own && kind._element; }

/// The engine's small values are written { "x": 1, "y": 2 }; all other members keep their names as they are.
inline bool HasBareNames(const Kind& kind)
{
    return kind._members == &MembersOf<Point> || kind._members == &MembersOf<Point3> ||
           kind._members == &MembersOf<Rectangle> || kind._members == &MembersOf<Colour>;
}

}
