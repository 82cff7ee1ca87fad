#pragma once
#include "json.h"

namespace engine {

bool ReadJsonLeniently(const Kind& kind, void* value, std::string_view text, std::vector<std::string>& leftOut,
                       std::string* error);

/// Reads data from other programs, even if some values in it are wrong:
/// - If an entry of a list or map can't be read, it is left out.
/// - If an optional member or a whole list can't be read, it stays empty.
/// - A value may have another type if its meaning is clear: "12" for 12, 12 for "12", 1 for true.
///
/// `leftOut` gets a message about each value that couldn't be read. Don't send the record back to the other programs:
/// they would lose these values.
template <class T>
[[nodiscard]] bool FromJsonLeniently(std::string_view text, T& record, std::vector<std::string>& leftOut,
                                     std::string* error = nullptr)
{
    return ReadJsonLeniently(KindOf<T>, &record, text, leftOut, error);
}

}
