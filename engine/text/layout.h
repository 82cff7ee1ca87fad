#pragma once
#include "font.h"
#include "utf16.h"

namespace engine {

enum class Align : uint8_t { Left, Centre, Right };
DESCRIBE_ENUM(Align, Left, Centre, Right)
enum class Upright : uint8_t { Top, Middle, Bottom };
DESCRIBE_ENUM(Upright, Top, Middle, Bottom)

/// How a text is laid out. Lengths are in the units of the object that shows the text.
struct TextStyle {
    Font _font = LessonFont;
    float _size = 48;
    float _lineSpacing = 1; // times the font's own line height
    Align _align = Align::Centre;
    Upright _upright = Upright::Middle;
    bool _wrap = true;      // if not, lines only end where the text says so
    bool _byGlyphs = false; // aligns the visible letters, without the empty space that the font adds around them
    bool _bestFit = false;  // uses the largest integer size, from _smallest to _largest, at which the text fits
    float _smallest = 10;
    float _largest = 60;
    /// If _bestFit is on and _wrap is off, a long text can still be broken into up to this many lines. If the text
    /// doesn't fit even then, it is cut and ends with "…". 0: the text is neither broken nor cut.
    int _mostLines = 0;
    bool _placeMarks = true; // moves marks to their places on the letters; if false, the caller has to do that
};

/// One character as it is drawn. Spaces and line ends have no TextQuad. All other characters have one, even marks and
/// invisible characters.
struct TextQuad {
    uint32_t _at = 0; // index of the character in the text
    char16_t _code = 0;
    Point _pen;     // where the glyph begins, on the baseline
    Rectangle _box; // a box around what is drawn

    void Move(Point by);
    Point Centre() const;
    Point Corner(int index) const; // top left, top right, bottom right, bottom left
};

struct TextRow {
    uint32_t _start = 0;     // its first character
    uint32_t _firstQuad = 0; // its quads end where the next row's begin
    float _width = 0;        // without blanks at its end
    float _left = 0;
    float _baseline = 0;
};

/// The points on the baseline where a character begins and ends. An Arabic letter begins at its right side. For a line
/// end, `_to` is the start of the next line.
struct LetterPlace {
    Point _from, _to;
};

/// Consecutive characters that have a colour of their own. This colour replaces the text's tint, except for the tint's
/// opacity.
struct TextSpan {
    uint32_t _from = 0, _count = 0;
    Colour _colour;
};

/// A text broken into lines. Its characters keep their order, so a text from right to left must come in display order:
/// with its leftmost letter first. Positions in the text count UTF-16 units.
struct TextLayout {
    std::vector<TextRow> _rows;
    std::vector<TextQuad> _quads;
    std::vector<TextSpan> _spans;
    float _size = 0;      // the one that best fit has chosen, else the style's
    Point _extent;        // width of the longest line, height of all lines
    uint32_t _kept = ~0u; // how many characters are shown before "…"

    size_t EndOfRow(size_t row) const; // in _quads
    std::u16string Shown(std::u16string_view text) const;
};

/// Breaks and aligns the text in the box, which is usually the element's LocalRect().
TextLayout LayOut(std::u16string_view text, const TextStyle& style, const Rectangle& box);

/// Finds only the lines and the font size, and places no letters. Arabic texts need this: they are broken into lines in
/// reading order, and then each line is put in display order.
TextLayout BreakLines(std::u16string_view text, const TextStyle& style, const Rectangle& box);

/// Moves a finished layout so that its visible letters are aligned in the box. The empty space that the font adds
/// around them doesn't count.
void AlignByGlyphs(TextLayout& layout, const TextStyle& style, const Rectangle& box);

/// Width of the longest line and height of all lines; the text needn't be shown. Without a width, lines only end where
/// the text says so.
Point MeasureText(std::string_view text, const TextStyle& style, float width = 0);
Point MeasureText(std::u16string_view text, const TextStyle& style, float width = 0);

}
