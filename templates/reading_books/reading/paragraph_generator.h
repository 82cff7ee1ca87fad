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

    /// Entry 0 holds the plain lines; entry k the same lines with sentence k in red, counted from 1.
    std::vector<Lines> CreateAnnotatedParagraphs(const std::vector<std::string>& sentences) const;

private:
    struct Word {
        std::string _text;
        size_t _sentence; // counted from 1
    };
    using Line = std::vector<Word>;
    std::vector<Line> GetParagraphLines(const std::vector<std::string>& sentences) const;
    static Lines AnnotateLinesForSentence(size_t sentence, const std::vector<Line>& lines);

    int _maxcharsInLine = 58; // not counting marks; a line ends with the word that exceeds it
};

}
