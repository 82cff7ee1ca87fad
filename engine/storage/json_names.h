#pragma once
#include "engine/scene/values.h"

namespace engine {

// What both the reader and the writer of JSON have to know about a kind.

inline bool IsMap(const Kind& kind) { return kind._sort == Sort::List && !kind._name.empty(); }
inline bool IsOneOf(const Kind& kind) { return kind._sort == Sort::Own && kind._element; }

/// The engine's small values are written without underscores: { "x": 1, "y": 2 }. All other members keep their names.
inline bool HasBareNames(const Kind& kind)
{
    return kind._members == &MembersOf<Point> || kind._members == &MembersOf<Point3> ||
           kind._members == &MembersOf<Rectangle> || kind._members == &MembersOf<Colour>;
}

}
