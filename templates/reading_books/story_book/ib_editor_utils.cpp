#include "templates/reading_books/story_book/ib_editor_utils.h"
#include "core/extensions/strings.h"
#include "core/vocabulary/storage_addresses.h"
#include "engine/text/text.h"
#include <algorithm>
#include <cmath>

namespace IBEditorUtils {

std::string GetImageFile(std::string_view name)
{
    return Trimmed(name).empty() ? "" : "ImagesLibrary/" + std::string(Trimmed(name));
}
std::string GetAudioFile(std::string_view name)
{
    return name.empty() ? "" : "Qirelora-VO/WORDS-MP3/" + std::string(name) + ".mp3";
}
std::string GetImageUrl(std::string_view name) { return StorageAddresses::OfFile(GetImageFile(name)); }
std::string GetAudioUrl(std::string_view name) { return StorageAddresses::OfFile(GetAudioFile(name)); }

float Truncate(float value, int digits)
{
    const float steps = std::pow(10.0f, float(digits));
    // Without the 0.001, 2.3 would become 2.2, because the float is really 2.2999...
    return std::trunc(value * steps + std::copysign(0.001f, value)) / steps;
}

std::vector<std::string> GetWordsToGenerate(std::string_view sentence)
{
    std::vector<std::string> words;
    for (size_t from = 0, to = 0; from < sentence.size(); from = to + 1) {
        to = std::min(sentence.find(' ', from), sentence.size());
        std::string word(sentence.substr(from, to - from));
        std::erase_if(word, [](char letter) { return letter == '\r' || letter == '\n'; });
        if (!word.empty())
            words.push_back(std::move(word));
    }
    return words;
}

std::vector<std::string> SplitIntoLines(std::string_view sentence, Text& measurer, float wordSpacing, float maxLimit)
{
    std::vector<std::string> lines;
    float used = 0;
    for (const std::string& word : GetWordsToGenerate(sentence)) {
        measurer.SetText(word);
        const float width = measurer.NaturalSize()._x;
        used += wordSpacing + width;
        if (lines.empty() || used > maxLimit) {
            lines.push_back(word);
            used = width;
        } else {
            lines.back() += " " + word;
        }
    }
    return lines;
}

}
