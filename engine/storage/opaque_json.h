#pragma once
#include "engine/scene/describe.h"

namespace engine {

/// Any JSON value, kept exactly as it was written: order of members, digits of numbers. An empty text stands for null.
struct OpaqueJson {
    std::string _text;
    bool FromText(std::string_view text) { return _text = text, true; }
    std::string_view ToText() const { return _text; }
    bool operator==(const OpaqueJson&) const = default;
};

}
