#include "tools/ocr/recognition/word_layout.h"
#include "engine/text/utf16.h"
#include <algorithm>
#include <iterator>
#include <optional>
#include <span>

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

int Left(const WordInfo& word) { return word.x - word.w / 2; }
int Right(const WordInfo& word) { return word.x + word.w / 2; }

int HeightOf(const std::vector<WordInfo>& words)
{
    int64_t heights = 0;
    for (const WordInfo& word : words)
        heights += word.h;
    return words.empty() ? 0 : int(heights / std::ssize(words));
}

// ---- lines ----

/// Whether the words overlap and one is above the other, so that they can't be on one line. Lines can be so close that
/// height alone doesn't tell them apart.
bool StandsAbove(const WordInfo& word, const WordInfo& other, int height)
{
    const int common = std::min(Right(word), Right(other)) - std::max(Left(word), Left(other));
    return std::abs(word.y - other.y) * 4 > height && common * 4 > std::min(word.w, other.w);
}

/// Sorts the words into lines. Each word joins the nearest line, or begins a new line if none is near enough. Only
/// the vertical distance to the line's first word counts.
std::vector<OCRLine> SortIntoLines(const std::vector<WordInfo>& words)
{
    const int height = HeightOf(words), threshold = int(float(height) / 1.6f);
    std::vector<OCRLine> lines;
    for (const WordInfo& word : words) {
        OCRLine* nearest = nullptr;
        int distance = threshold;
        for (OCRLine& line : lines)
            if (const int away = std::abs(line[0].y - word.y);
                away < distance &&
                std::ranges::none_of(line, [&](const WordInfo& other) { return StandsAbove(word, other, height); })) {
                nearest = &line;
                distance = away;
            }
        (nearest ? *nearest : lines.emplace_back()).push_back(word);
    }
    for (OCRLine& line : lines)
        std::ranges::stable_sort(line, std::greater(), &WordInfo::x);
    return lines;
}

// ---- columns ----

using Lines = std::span<const OCRLine>;

/// The middle of the widest gap from top to bottom that is wide enough to part two columns.
std::optional<int> GapThrough(Lines lines, int height)
{
    std::vector<WordInfo> words;
    for (const OCRLine& line : lines)
        words.insert(words.end(), line.begin(), line.end());
    std::ranges::sort(words, {}, &Left);
    std::optional<int> middle;
    int widest = height, end = Right(words[0]);
    for (const WordInfo& word : words) {
        if (Left(word) - end > widest) {
            widest = Left(word) - end;
            middle = (Left(word) + end) / 2;
        }
        end = std::max(end, Right(word));
    }
    return middle;
}

/// Returns the words on one side of the gap, line by line. Returns nothing if they aren't a column of text, for example
/// if most lines have only a single word there. Such words are probably the cells of a table, and tables are read row
/// by row.
std::vector<OCRLine> ColumnOf(Lines lines, int middle, bool isRight)
{
    std::vector<OCRLine> column;
    size_t wordCount = 0;
    for (const OCRLine& line : lines) {
        OCRLine part;
        std::ranges::copy_if(line, std::back_inserter(part),
                             [&](const WordInfo& word) { return (word.x > middle) == isRight; });
        wordCount += part.size();
        if (!part.empty())
            column.push_back(std::move(part));
    }
    return column.size() < 2 || 2 * wordCount < 3 * column.size() ? std::vector<OCRLine>() : column;
}

/// Puts the lines in reading order. What runs across the page, such as a heading, stays between the columns above and
/// below it.
std::vector<OCRLine> ColumnByColumn(Lines lines, int height)
{
    std::vector<OCRLine> ordered;
    const auto add = [&ordered](const std::vector<OCRLine>& block) {
        ordered.insert(ordered.end(), block.begin(), block.end());
    };
    for (size_t count = lines.size(); count > 0; --count) {
        const Lines block = lines.first(count);
        const std::optional<int> middle = GapThrough(block, height);
        const auto right = middle ? ColumnOf(block, *middle, true) : std::vector<OCRLine>();
        const auto left = middle ? ColumnOf(block, *middle, false) : std::vector<OCRLine>();
        if (!right.empty() && !left.empty()) {
            add(ColumnByColumn(right, height)); // there may be a third column
            add(ColumnByColumn(left, height));
        } else if (count == 1)
            add({lines[0]});
        else
            continue;
        add(ColumnByColumn(lines.subspan(count), height));
        break;
    }
    return ordered;
}

// ---- boxes ----

void CloseGaps(OCRLine& line)
{
    const int margin = int(0.2f * float(line[0].h));
    std::vector<int> edges{Right(line[0]) + margin};
    for (size_t n = 1; n < line.size(); ++n)
        edges.push_back((Left(line[n - 1]) + Right(line[n])) / 2);
    edges.push_back(Left(line.back()) - margin);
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
    for (OCRLine& line : ColumnByColumn(SortIntoLines(found), HeightOf(found))) {
        CloseGaps(line);
        Level(line, placed.empty() ? 0 : placed.back().h);
        placed.insert(placed.end(), line.begin(), line.end());
    }
    return placed;
}

}
