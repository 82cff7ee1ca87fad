#pragma once
#include <string>
#include <vector>

namespace reading {

/// Cuts a paragraph into lines, and colours one sentence at a time.
class ParagraphGenerator {
public:
    using Lines = std::vector<std::string>;

    void SetMaxCharacters(float screenWidthByHeight);
    void AllowLongerLines() { _maxcharsInLine += 6; }
    int MaxCharacters() const { return _maxcharsInLine; }

    /// Returns the paragraph's lines once for each sentence, with this sentence in red: entry 1 has the first sentence
    /// in red, and so on. Entry 0 has no red sentence.
    std::vector<Lines> CreateAnnotatedParagraphs(const std::vector<std::string>& sentences) const;

private:
    struct Word {
        std::string _text;
        size_t _sentence; // counted from 1
    };
    using Line = std::vector<Word>;
    std::vector<Line> GetParagraphLines(const std::vector<std::string>& sentences) const;
    static Lines AnnotateLinesForSentence(size_t sentence, const std::vector<Line>& lines);

    /// How many letters and spaces fit on a line. Vowel marks don't count. A line can get a little longer, because the
    /// code only estimates whether the next word still fits.
    int _maxcharsInLine = 58;
};

}
