#pragma once
#include "engine/scene/values.h"

namespace engine {

// A Kind describes a C++ type (engine/scene/describe.h). Both the reader and the writer of JSON need these functions.

inline bool IsMap(const Kind& kind) { return kind._sort == Sort::List && !kind._name.empty(); }
inline bool IsOneOf(const Kind& kind) { return kind._sort == Sort::Own && kind._element; }

/// The engine's small values are written without underscores: { "x": 1, "y": 2 }. All other members keep their names.
inline bool HasBareNames(const Kind& kind)
{
    return kind._members == &MembersOf<Point> || kind._members == &MembersOf<Point3> ||
           kind._members == &MembersOf<Rectangle> || kind._members == &MembersOf<Colour>;
}

}
