#pragma once
#include <optional>
#include <string_view>
#include <vector>

namespace school {

struct SpokenWord {
    float _start = 0, _end = 0; // seconds
};

/// The parts of a recording between its pauses. No result unless it is a WAV file of 16 bits.
std::optional<std::vector<SpokenWord>> FindSpokenWords(std::string_view wav);

}
