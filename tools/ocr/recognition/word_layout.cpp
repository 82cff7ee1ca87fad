#include "tools/ocr/recognition/word_layout.h"
#include "engine/text/utf16.h"
#include <algorithm>

namespace ocr {
namespace {

using OCRLine = std::vector<WordInfo>;

bool IsWord(const EntityAnnotation& annotation)
{
    constexpr std::u16string_view Punctuation = u"\u061F!.\u060C";
    const std::u16string text = Utf16(annotation.description);
    const bool isLetter = text.size() == 1 || (text.size() == 2 && text.find_first_of(Punctuation) != text.npos);
    return !isLetter && annotation.boundingPoly.vertices.size() > 2;
}

WordInfo BoxOf(const EntityAnnotation& annotation)
{
    const auto whole = [](float pixels) { return int(std::clamp(pixels, -1e6f, 1e6f)); };
    const Vertex from = annotation.boundingPoly.vertices[0], to = annotation.boundingPoly.vertices[2];
    return {.x = whole((from.x + to.x) * 0.5f),
            .y = whole((from.y + to.y) * 0.5f),
            .w = std::abs(whole(to.x - from.x)),
            .h = std::abs(whole(to.y - from.y)),
            .wrd = annotation.description};
}

/// A word belongs to the first line whose first word is about as high on the page.
std::vector<OCRLine> SortIntoLines(const std::vector<WordInfo>& words)
{
    int64_t heights = 0;
    for (const WordInfo& word : words)
        heights += word.h;
    const int threshold = words.empty() ? 0 : int(float(heights / std::ssize(words)) / 1.6f);
    std::vector<OCRLine> lines;
    for (const WordInfo& word : words) {
        const auto line = std::ranges::find_if(
            lines, [&](const OCRLine& other) { return std::abs(other[0].y - word.y) < threshold; });
        (line == lines.end() ? lines.emplace_back() : *line).push_back(word);
    }
    for (OCRLine& line : lines)
        std::ranges::stable_sort(line, std::greater(), &WordInfo::x);
    return lines;
}

void CloseGaps(OCRLine& line)
{
    const auto left = [](const WordInfo& word) { return word.x - word.w / 2; };
    const auto right = [](const WordInfo& word) { return word.x + word.w / 2; };
    const int margin = int(0.2f * float(line[0].h));
    std::vector<int> edges{right(line[0]) + margin};
    for (size_t n = 1; n < line.size(); ++n)
        edges.push_back((left(line[n - 1]) + right(line[n])) / 2);
    edges.push_back(left(line.back()) - margin);
    for (size_t n = 0; n < line.size(); ++n) {
        line[n].x = (edges[n] + edges[n + 1]) / 2;
        line[n].w = std::max(edges[n] - edges[n + 1], 0); // a word may lie inside its neighbour
    }
}

void Level(OCRLine& line, int heightAbove)
{
    int top = line[0].y, bottom = line[0].y;
    for (const WordInfo& word : line) {
        top = std::min(top, word.y - word.h / 2);
        bottom = std::max(bottom, word.y + word.h / 2);
    }
    for (WordInfo& word : line) {
        word.y = (bottom + top) / 2 - int(0.05f * float(heightAbove));
        word.h = int(float(bottom - top) * 1.25f);
    }
}

}

std::vector<WordInfo> FitchData(const std::vector<EntityAnnotation>& wordsData)
{
    std::vector<WordInfo> found, placed;
    for (size_t n = 1; n < wordsData.size(); ++n)
        if (IsWord(wordsData[n]))
            found.push_back(BoxOf(wordsData[n]));
    for (OCRLine& line : SortIntoLines(found)) {
        CloseGaps(line);
        Level(line, placed.empty() ? 0 : placed.back().h);
        placed.insert(placed.end(), line.begin(), line.end());
    }
    return placed;
}

}
