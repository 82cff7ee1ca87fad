#pragma once
#include "school/recognition/page_words.h"
#include <string>

namespace school {

/// What Tesseract reads in each of these places, empty where it reads nothing. No result if it can't be run.
std::optional<std::vector<std::string>> ReadWords(const GreyPage& page, const std::vector<Area>& words);

}
