#pragma once
#include <optional>
#include <string_view>
#include <vector>

namespace school {

struct SpokenWord {
    float _start = 0, _end = 0; // seconds
};

/// Returns the parts of a recording between its pauses, or nothing if it isn't a WAV file of 16 bits.
std::optional<std::vector<SpokenWord>> FindSpokenWords(std::string_view wav);

}
