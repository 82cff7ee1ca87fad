#pragma once
#include "engine/scene/describe.h"

namespace engine {

/// A switch that is written to JSON as 0 or 1. It is also read from false and true.
struct ZeroOrOne {
    int32_t _value = 0;
    ZeroOrOne(int32_t value = 0) : _value(value) {}
    operator int32_t() const { return _value; }
};
template <>
struct KindMaker<ZeroOrOne> {
    static constexpr Kind Make()
    {
        Kind kind = KindMaker<int32_t>::Make();
        kind._element = &KindOf<bool>; // so that json_read.cpp also accepts false and true
        return kind;
    }
};

}
