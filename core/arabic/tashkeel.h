#pragma once
#include "arabic_extensions.h"
#include <vector>

namespace engine {
class Text;
}

// Texts are in reading order. Letters are counted without their marks; only ReturnIndexesOfTashkeels gives places in
// UTF-16 units.

using ArabicExtensions::IsTashkeel;
bool ContainsTashkeel(std::string_view text);
std::string RemoveTashkeels(std::string_view text);
std::string RemoveAllOccurrenceOfTashkeel(std::string_view text, char16_t tashkeel);
int LengthWithoutTashkeels(std::string_view text);
std::vector<int> ReturnIndexesOfTashkeels(std::string_view text);

/// Removes the mark `taskheelToRemove` if it directly follows letter number `atIndex`.
std::string RemoveTashkeelAtIndex(std::string_view text, char16_t taskheelToRemove, int atIndex);
/// `length` letters from the one at `startingIndex`, with the marks before and between them, but without those of the
/// last letter.
std::string SubStringWithTashkeels(std::string_view text, int startingIndex, int length);

/// In display order, without marks and with Arabic digits.
std::string ToRtlTxt(std::string_view text);

/// The text as the element shows it, cut into letters with their marks, from left to right.
std::vector<std::u16string> ToRtlSubstrings(const engine::Text& element);
