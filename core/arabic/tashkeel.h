#pragma once
#include "arabic_extensions.h"
#include <vector>

namespace engine {
class Text;
}

// Texts are in reading order. Letters are numbered and counted without their marks. Only ReturnIndexesOfTashkeels()
// returns indexes of UTF-16 units.

using ArabicExtensions::IsTashkeel;
bool ContainsTashkeel(std::string_view text);
std::string RemoveTashkeels(std::string_view text);
std::string RemoveAllOccurrenceOfTashkeel(std::string_view text, char16_t tashkeel);
int LengthWithoutTashkeels(std::string_view text);
std::vector<int> ReturnIndexesOfTashkeels(std::string_view text);

/// Removes the mark `taskheelToRemove` if it directly follows letter number `atIndex`.
std::string RemoveTashkeelAtIndex(std::string_view text, char16_t taskheelToRemove, int atIndex);
/// Returns `length` letters, beginning with letter number `startingIndex`. The result begins with the marks of the
/// previous letter, and its last letter has no marks. This is odd, but the tests expect it.
std::string SubStringWithTashkeels(std::string_view text, int startingIndex, int length);

/// Returns the text in display order, without marks and with Arabic digits.
std::string ToRtlTxt(std::string_view text);

/// Returns the text as the element shows it, from left to right. Each piece is a letter with its marks.
std::vector<std::u16string> ToRtlSubstrings(const engine::Text& element);
