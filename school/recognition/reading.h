#pragma once
#include "school/recognition/page_words.h"
#include <string>

namespace school {

/// Returns the text that Tesseract reads in each of these areas, which may be empty. Returns nothing if Tesseract can't
/// be run.
std::optional<std::vector<std::string>> ReadWords(const GreyPage& page, const std::vector<Area>& words);

}
