#pragma once
#include "engine/core.h"

namespace engine {
class Text;
}

/// What the book's reader and its editor must agree on.
namespace IBEditorUtils {

// `name` is a file name from a book's record. If it is empty, so is the result.
std::string GetImageFile(std::string_view name); // returns the path in the school's storage
std::string GetAudioFile(std::string_view name);
std::string GetImageUrl(std::string_view name);
std::string GetAudioUrl(std::string_view name);

float Truncate(float value, int digits);
std::vector<std::string> GetWordsToGenerate(std::string_view sentence);

/// No line is wider than the limit, unless a single word is. `measurer` provides the font and its size.
std::vector<std::string> SplitIntoLines(std::string_view sentence, Text& measurer, float wordSpacing, float maxLimit);

}
