#include "templates/reading_books/reading/paragraph_generator.h"
#include "core/arabic/tashkeel.h"
#include "engine/text/utf16.h"
#include <sstream>

namespace reading {

void ParagraphGenerator::SetMaxCharacters(float screenWidthByHeight)
{
    _maxcharsInLine = int(screenWidthByHeight * 43.5f);
    if (_maxcharsInLine > 58)
        _maxcharsInLine -= screenWidthByHeight > 2 ? 20 : 15;
}

std::vector<ParagraphGenerator::Lines>
ParagraphGenerator::CreateAnnotatedParagraphs(const std::vector<std::string>& sentences) const
{
    const std::vector<Line> lines = GetParagraphLines(sentences);
    std::vector<Lines> paragraphs;
    for (size_t sentence = 0; sentence <= sentences.size(); ++sentence)
        paragraphs.push_back(AnnotateLinesForSentence(sentence, lines));
    return paragraphs;
}

std::vector<ParagraphGenerator::Line>
ParagraphGenerator::GetParagraphLines(const std::vector<std::string>& sentences) const
{
    std::vector<Line> lines;
    int room = 0;
    for (size_t i = 0; i < sentences.size(); ++i) {
        std::istringstream words(sentences[i]);
        int gap = 1; // one more space before each sentence
        for (std::string word; words >> word; gap = 0) {
            room -= room > 0 ? gap : 0;
            // True if the word is clearly too long for the rest of the line. The UTF-16 length includes the vowel
            // marks, and is about twice the number of letters.
            const bool standsOut = int(engine::Utf16(word).size()) - 2 * room >= 2;
            if (room <= 0 || standsOut) {
                room = _maxcharsInLine - (room <= 0 ? gap : 0);
                lines.emplace_back();
            }
            lines.back().push_back({word, i + 1});
            room -= LengthWithoutTashkeels(word) + 1;
        }
    }
    return lines;
}

/// Each line is a text of its own, so the colour tags are repeated on every line that a sentence covers.
ParagraphGenerator::Lines ParagraphGenerator::AnnotateLinesForSentence(size_t sentence, const std::vector<Line>& lines)
{
    constexpr std::string_view RedBegins = " >color/<", RedEnds = " >red=color<"; // each includes a space

    Lines annotated;
    for (const Line& line : lines) {
        std::string& text = annotated.emplace_back();
        bool isRed = false;
        for (const Word& word : line) {
            if (isRed != (word._sentence == sentence))
                text += (isRed = !isRed) ? RedBegins : RedEnds;
            else if (!text.empty())
                text += ' ';
            text += word._text;
        }
        if (isRed)
            text += RedEnds;
    }
    return annotated;
}

}
