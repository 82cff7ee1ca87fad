#pragma once
#include "json.h"

namespace engine {

bool ReadJsonLeniently(const Kind& kind, void* value, std::string_view text, std::vector<std::string>& leftOut,
                       std::string* error);

/// Reads as much as it can of data from other programs, as one odd value must not spoil all the rest. An entry of a
/// list or map that can't be read is left out, an optional member or a list stays empty, and `leftOut` names each with
/// its reason. A number or boolean may be written as a text, a text as a number, a boolean as 0 or 1. Don't write such
/// a record back: the other programs would lose what this app couldn't read.
template <class T>
[[nodiscard]] bool FromJsonLeniently(std::string_view text, T& record, std::vector<std::string>& leftOut,
                                     std::string* error = nullptr)
{
    return ReadJsonLeniently(KindOf<T>, &record, text, leftOut, error);
}

}
