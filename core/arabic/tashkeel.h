#pragma once
#include "engine/text/utf16.h"

// A letter and its marks count as one here. Texts are in reading order; positions count UTF-16 units.
namespace Extensions {

bool IsTashkeel(char16_t c);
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

}
