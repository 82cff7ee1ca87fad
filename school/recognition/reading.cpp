#include "school/recognition/reading.h"
#include <algorithm>
#include <cstdio>
#include <sstream>

namespace school {

static constexpr int Margin = 24;

/// Returns a picture that contains only the words, each in a row of its own. The row later shows to which word a
/// recognised text belongs.
static std::string ListOfWords(const GreyPage& page, const std::vector<Area>& words, int rowHeight)
{
    const int width = std::ranges::max(words, {}, &Area::Width).Width() + 2 * Margin;
    const int height = rowHeight * int(words.size());
    std::string pixels(size_t(width) * size_t(height), '\xFF');
    for (int row = 0; const Area& word : words) {
        const int left = width - Margin - word.Width(), top = row++ * rowHeight + (rowHeight - word.Height()) / 2;
        for (int y = 0; y < word.Height(); ++y)
            for (int x = 0; x < word.Width(); ++x)
                pixels[size_t(top + y) * size_t(width) + size_t(left + x)] =
                    char(page.At(word._left + x, word._top + y));
    }
    return "P5 " + std::to_string(width) + " " + std::to_string(height) + " 255\n" + pixels;
}

/// Returns Tesseract's table. It has a line for each recognised word, and lines for larger parts such as paragraphs.
/// Tesseract inherits the open file with the picture, because a temporary file has no name.
static std::optional<std::string> RunTesseract(const std::string& picture)
{
    FILE* file = std::tmpfile();
    if (!file)
        return {};
    std::fwrite(picture.data(), 1, picture.size(), file);
    std::rewind(file);
    const std::string command = "OMP_THREAD_LIMIT=1 timeout 50 tesseract - - -l ara --psm 6 --dpi 150 tsv 2> /dev/null"
                                " < /dev/fd/" +
                                std::to_string(fileno(file));
    std::string table;
    FILE* output = popen(command.c_str(), "r");
    char piece[4096];
    for (size_t count = 0; output && (count = std::fread(piece, 1, sizeof piece, output)) > 0;)
        table.append(piece, count);
    const bool isRead = output && pclose(output) == 0;
    std::fclose(file);
    return isRead ? std::optional(table) : std::nullopt;
}

static bool ReadSome(const GreyPage& page, const std::vector<Area>& words, std::vector<std::string>& texts)
{
    const int rowHeight = std::ranges::max(words, {}, &Area::Height).Height() + 2 * Margin;
    const std::optional<std::string> table = RunTesseract(ListOfWords(page, words, rowHeight));
    const size_t first = texts.size();
    texts.resize(first + words.size());
    // The weight of each word's best text so far. Tesseract often reads a word's vowel marks as a second word.
    std::vector<float> surest(words.size(), -1);
    std::istringstream lines(table.value_or(""));
    for (std::string line; std::getline(lines, line);) {
        int top = 0, height = 0;
        float confidence = 0;
        if (std::sscanf(line.c_str(), "5 %*d %*d %*d %*d %*d %*d %d %*d %d %f", &top, &height, &confidence) != 3)
            continue; // not a word: only the lines of words begin with 5
        const size_t row = size_t((top + height / 2) / rowHeight);
        const float weight = (confidence + 30) * float(height);
        if (row < words.size() && weight > surest[row]) {
            surest[row] = weight;
            texts[first + row] = line.substr(line.rfind('\t') + 1);
        }
    }
    return table.has_value();
}

std::optional<std::vector<std::string>> ReadWords(const GreyPage& page, const std::vector<Area>& words)
{
    constexpr ptrdiff_t AtOnce = 80; // Tesseract takes no picture of more than 32767 rows
    std::vector<std::string> texts;
    for (auto from = words.begin(); from != words.end();) {
        const auto to = from + std::min(AtOnce, words.end() - from);
        if (!ReadSome(page, {from, to}, texts))
            return {};
        from = to;
    }
    return texts;
}

}
