#pragma once
#include <optional>
#include <string_view>
#include <vector>

namespace school {

struct SpokenWord {
    float _start = 0, _end = 0; // seconds
};

/// Returns when each word of a recording begins and ends. Everything between two pauses counts as a word. Returns
/// nothing if `wav` isn't a 16-bit WAV file.
std::optional<std::vector<SpokenWord>> FindSpokenWords(std::string_view wav);

}
