#pragma once
#include "engine/core.h"

namespace engine {
class Text;
}

/// Functions for both the app, which shows a book, and the editor, in which authors make it. So the book looks the same
/// in both.
namespace IBEditorUtils {

// `name` is a file name from a book's record. If it is empty, these functions return an empty text.
std::string GetImageFile(std::string_view name); // returns the path in the school's storage
std::string GetAudioFile(std::string_view name);
std::string GetImageUrl(std::string_view name);
std::string GetAudioUrl(std::string_view name);

float Truncate(float value, int digits);
std::vector<std::string> GetWordsToGenerate(std::string_view sentence);

/// Splits a sentence into lines that are at most `maxLimit` wide. Only a line with a single long word can be wider.
/// `measurer` is a text that has the right font and size. It is used to measure the words.
std::vector<std::string> SplitIntoLines(std::string_view sentence, Text& measurer, float wordSpacing, float maxLimit);

}
