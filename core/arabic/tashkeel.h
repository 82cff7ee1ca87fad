#pragma once
#include "arabic_extensions.h"
#include <vector>

namespace engine {
class Text;
}

// A letter and its marks count as one here. Texts are in reading order; positions count UTF-16 units.

using ArabicExtensions::IsTashkeel;
bool ContainsTashkeel(std::string_view text);
std::string RemoveTashkeels(std::string_view text);
std::string RemoveAllOccurrenceOfTashkeel(std::string_view text, char16_t tashkeel);
int LengthWithoutTashkeels(std::string_view text);
std::vector<int> ReturnIndexesOfTashkeels(std::string_view text);

/// Takes the mark away that stands directly behind the letter with this number.
std::string RemoveTashkeelAtIndex(std::string_view text, char16_t taskheelToRemove, int atIndex);
/// A number of letters from the one at `startingIndex`, with the marks between them but not the last letter's.
std::string SubStringWithTashkeels(std::string_view text, int startingIndex, int length);

/// In display order, without marks and with Arabic digits.
std::string ToRtlTxt(std::string_view text);

/// The text as the element shows it, cut into what can be seen apart: each letter with its marks, from left to right.
std::vector<std::u16string> ToRtlSubstrings(const engine::Text& element);
