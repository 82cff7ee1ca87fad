#pragma once
#include <optional>
#include <string_view>
#include <vector>

namespace school {

struct SpokenWord {
    float _start = 0, _end = 0; // seconds
};

/// What lies between the pauses of a recording. None if it is no WAV file of 16 bits.
std::optional<std::vector<SpokenWord>> FindSpokenWords(std::string_view wav);

}
