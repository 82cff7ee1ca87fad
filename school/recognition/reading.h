#pragma once
#include "school/recognition/page_words.h"
#include <string>

namespace school {

/// Reads the words with the program Tesseract. Returns one text for each area: empty if Tesseract recognised nothing
/// there. Returns nothing at all if Tesseract can't be run.
std::optional<std::vector<std::string>> ReadWords(const GreyPage& page, const std::vector<Area>& words);

}
