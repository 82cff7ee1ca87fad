#pragma once
#include "font.h"
#include "utf16.h"

namespace engine {

enum class Align : uint8_t { Left, Centre, Right };
DESCRIBE_ENUM(Align, Left, Centre, Right)
enum class Upright : uint8_t { Top, Middle, Bottom };
DESCRIBE_ENUM(Upright, Top, Middle, Bottom)

/// How a text is set. Lengths are those of the element that shows it.
struct TextStyle {
    Font _font = LessonFont;
    float _size = 48;
    float _lineSpacing = 1; // times the font's own line height
    Align _align = Align::Centre;
    Upright _upright = Upright::Middle;
    bool _wrap = true;      // else lines only end where the text says so
    bool _byGlyphs = false; // aligned by what is drawn, not by the font's lines
    bool _bestFit = false;  // the largest whole size between these two with which all fits into the box
    float _smallest = 10;
    float _largest = 60;
    /// For best fit without _wrap: a text that would be small on one line takes up to so many, and ends with "…" then.
    int _mostLines = 0;
    bool _placeMarks = true; // by the font's own table; off for those who move them themselves
};

/// One character as it is drawn. All but blanks and line ends have one, marks and empty ones too.
struct TextQuad {
    uint32_t _at = 0; // which character of the text
    char16_t _code = 0;
    Point _pen;     // where its glyph begins, on the baseline
    Rectangle _box; // around what is drawn

    void Move(Point by);
    Point Centre() const;
    Point Corner(int index) const; // top left, top right, bottom right, bottom left
};

struct TextRow {
    uint32_t _start = 0;     // its first character
    uint32_t _firstQuad = 0; // ends where the next row's begin
    float _width = 0;        // without blanks at its end
    float _left = 0;
    float _baseline = 0;
};

/// Where a character begins and ends for one who reads it, on the baseline. A line's end leads to the next line.
struct LetterPlace {
    Point _from, _to;
};

/// Characters with a colour of their own, which replaces the tint but for its opacity.
struct TextSpan {
    uint32_t _from = 0, _count = 0;
    Colour _colour;
};

/// A text in lines, in the order in which its characters are given: texts from right to left come in display order.
/// Positions in the text count UTF-16 units.
struct TextLayout {
    std::vector<TextRow> _rows;
    std::vector<TextQuad> _quads;
    std::vector<TextSpan> _spans;
    float _size = 0;      // that best fit has chosen, else the style's
    Point _extent;        // width of the longest line, height of all lines
    uint32_t _kept = ~0u; // so many characters stand before "…"

    size_t EndOfRow(size_t row) const; // in _quads
    std::u16string Shown(std::u16string_view text) const;
};

/// The box says where to break and to align, usually the element's LocalRect().
TextLayout LayOut(std::u16string_view text, const TextStyle& style, const Rectangle& box);

/// Only the lines and the size: for texts that are broken in reading order and then turned for display.
TextLayout BreakLines(std::u16string_view text, const TextStyle& style, const Rectangle& box);

/// Moves what is drawn to where the style aligns the font's lines.
void AlignByGlyphs(TextLayout& layout, const TextStyle& style, const Rectangle& box);

/// Width of the longest line and height of all, at once, whether or not the text is shown.
/// Without a width, lines only end where the text says so.
Point MeasureText(std::string_view text, const TextStyle& style, float width = 0);
Point MeasureText(std::u16string_view text, const TextStyle& style, float width = 0);

}
