#include "layout.h"
#include <algorithm>
#include <cmath>

namespace engine {

void TextQuad::Move(Point by)
{
    _pen._x += by._x, _pen._y += by._y;
    _box._x += by._x, _box._y += by._y;
}
Point TextQuad::Centre() const { return {_box._x + _box._width / 2, _box._y + _box._height / 2}; }
Point TextQuad::Corner(int index) const
{
    return {index == 1 || index == 2 ? _box._x + _box._width : _box._x, index < 2 ? _box._y + _box._height : _box._y};
}
size_t TextLayout::EndOfRow(size_t row) const
{
    return row + 1 < _rows.size() ? _rows[row + 1]._firstQuad : _quads.size();
}
std::u16string TextLayout::Shown(std::u16string_view text) const
{
    std::u16string shown(text.substr(0, _kept));
    return _kept < text.size() ? shown + u'…' : shown;
}

namespace {

bool IsLineEnd(char16_t c) { return c == u'\n' || c == u'\r'; }
bool IsBlank(char16_t c) { return c == u' ' || IsLineEnd(c); }

// Sums of the same widths in another order differ in their last digits.
constexpr float Tolerance = 0.001f;

/// Finds where lines begin and how wide they are, in parts of the font's size. Words are never cut: one that is too
/// wide gets a line of its own.
class LineBreaker {
public:
    LineBreaker(std::u16string_view text, Typeface& face) : _text(text)
    {
        _advances.reserve(text.size());
        for (const char16_t c : text)
            _advances.push_back(IsLineEnd(c) ? 0 : face.Look(c)._advance);
    }

    const std::vector<TextRow>& Break(float width)
    {
        _rows.assign(1, {});
        _widest = 0;
        float pen = 0, wordFrom = 0; // within the line
        uint32_t word = 0;
        for (uint32_t i = 0; i < _text.size(); ++i) {
            const char16_t c = _text[i];
            if (c == u'\r' && i + 1 < _text.size() && _text[i + 1] == u'\n')
                continue;
            if (IsLineEnd(c)) {
                EndRow(pen, i + 1);
                pen = wordFrom = 0, word = i + 1;
                continue;
            }
            pen += _advances[i];
            if (c == u' ') {
                word = i + 1, wordFrom = pen;
                continue;
            }
            if (pen > width + Tolerance && word > _rows.back()._start) {
                EndRow(WithoutBlanks(word, wordFrom), word);
                pen -= wordFrom, wordFrom = 0;
            }
        }
        EndRow(pen, 0);
        _rows.pop_back();
        return _rows;
    }
    float Widest() const { return _widest; }

private:
    void EndRow(float width, uint32_t next)
    {
        _rows.back()._width = width;
        _widest = std::max(_widest, width);
        _rows.push_back({next});
    }
    float WithoutBlanks(uint32_t end, float width) const
    {
        while (end > _rows.back()._start && _text[end - 1] == u' ')
            width -= _advances[--end];
        return width;
    }

    std::u16string_view _text;
    std::vector<float> _advances;
    std::vector<TextRow> _rows;
    float _widest = 0;
};

struct Setter {
    Typeface& _face;
    const TextStyle& _style;
    LineBreaker _lines;
    bool _wrap = _style._wrap;

    const std::vector<TextRow>& Break(float size, float width)
    {
        return _lines.Break(_wrap && width > 0 ? width / size : INFINITY);
    }
    float Height(float size, size_t rows) const
    {
        return size * _face.LineHeight() * (1 + (float(rows) - 1) * _style._lineSpacing);
    }
    size_t MostLines(float size, const Rectangle& box) const
    {
        int lines = 1;
        while (lines < _style._mostLines && Height(size, size_t(lines) + 1) <= box._height + Tolerance)
            ++lines;
        return size_t(lines);
    }
    bool IsWideEnough(float size, const Rectangle& box) const
    {
        return _lines.Widest() * size <= box._width + Tolerance * size;
    }
    bool Fits(float size, const Rectangle& box)
    {
        const size_t rows = Break(size, box._width).size();
        return Height(size, rows) <= box._height + Tolerance && IsWideEnough(size, box) &&
               (_wrap == _style._wrap || rows <= size_t(_style._mostLines));
    }
    /// Does everything fit? A single line may be higher than its box.
    bool IsShort(float size, const Rectangle& box)
    {
        return Break(size, box._width).size() <= MostLines(size, box) && IsWideEnough(size, box);
    }
    float BestSize(const Rectangle& box)
    {
        if (!_style._bestFit)
            return _style._size;
        int fits = int(_style._smallest), tooLarge = std::max(int(_style._largest), fits) + 1;
        while (tooLarge - fits > 1) {
            const int middle = (fits + tooLarge) / 2;
            (Fits(float(middle), box) ? fits : tooLarge) = middle;
        }
        return float(std::max(fits, 1));
    }
};

/// Returns true if the text needs several lines, because a single line would be too wide or have much smaller letters.
/// Then `size` becomes the font size for several lines.
bool TakesMoreLines(Setter& setter, float& size, const Rectangle& box)
{
    constexpr float WorthIt = 1.25f;
    const TextStyle& style = setter._style;
    if (style._wrap || !style._bestFit || style._mostLines < 2 || box._width <= 0)
        return false;
    setter.Break(size, box._width);
    const bool isEnough = setter.IsWideEnough(size, box);
    if (isEnough && size * WorthIt >= style._largest)
        return false;
    setter._wrap = true;
    const float larger = setter.BestSize(box);
    setter._wrap = !isEnough || larger > size * WorthIt;
    if (setter._wrap)
        size = larger;
    return setter._wrap;
}

/// How many characters have room before "…": whole words, or a part of the first one.
uint32_t LengthThatFits(std::u16string_view text, const Setter& setter, float size, const Rectangle& box)
{
    const auto fits = [&](size_t length) {
        const std::u16string shown = std::u16string(text.substr(0, length)) + u'…';
        return Setter{setter._face, setter._style, {shown, setter._face}, true}.IsShort(size, box);
    };
    size_t partOfWord = 0, words = 0;
    for (size_t length = 1; length < text.size() && fits(length); ++length)
        if (IsBlank(text[length]) && !IsBlank(text[length - 1]))
            words = length;
        else if (setter._face.Look(text[length])._advance > 0) // a letter isn't parted from its marks
            partOfWord = length;
    return uint32_t(words ? words : partOfWord);
}

/// Moves marks to their places on letters. Marks come before their letter, and the nearest one is placed first.
void PlaceMarks(Typeface& face, TextLayout& layout, size_t from, size_t to)
{
    for (size_t letter = from + 1; letter < to; ++letter) {
        const char16_t code = layout._quads[letter]._code;
        if (face.IsMark(code) || !face.IsMark(layout._quads[letter - 1]._code))
            continue;
        const bool isLamAlef = code >= 0xFEF5 && code <= 0xFEFC; // each of its two letters can have a mark
        TextQuad* first = nullptr;
        for (size_t i = letter; i-- > from && face.IsMark(layout._quads[i]._code);) {
            TextQuad& mark = layout._quads[i];
            if (mark._at + (letter - i) != layout._quads[letter]._at)
                break; // there is a blank between them
            const float size = layout._size;
            const auto* pair = first && !isLamAlef ? face.MarkPair(first->_code, mark._code) : nullptr;
            if (pair) {
                first->Move({pair->_first._x * size, pair->_first._y * size});
                const Point at = first->Centre(), centre = mark.Centre();
                mark.Move({at._x + pair->_second._x * size - centre._x, at._y + pair->_second._y * size - centre._y});
                continue;
            }
            const Point shift = face.MarkOn(code, mark._code);
            mark.Move({shift._x * size, shift._y * size});
            first = &mark;
        }
    }
}

void MakeQuads(Typeface& face, TextLayout& layout, std::u16string_view text)
{
    const float size = layout._size;
    layout._quads.reserve(text.size());
    for (size_t r = 0; r < layout._rows.size(); ++r) {
        TextRow& row = layout._rows[r];
        row._firstQuad = uint32_t(layout._quads.size());
        const size_t end = r + 1 < layout._rows.size() ? layout._rows[r + 1]._start : text.size();
        float pen = row._left;
        for (size_t i = row._start; i < end; ++i) {
            const char16_t c = text[i];
            const Glyph& glyph = face.Look(c);
            if (!IsBlank(c)) {
                const Rectangle& ink = glyph._ink;
                layout._quads.push_back(
                    {uint32_t(i),
                     c,
                     {pen, row._baseline},
                     {pen + ink._x * size, row._baseline + ink._y * size, ink._width * size, ink._height * size}});
            }
            if (!IsLineEnd(c))
                pen += glyph._advance * size;
        }
    }
}

float Part(Align align) { return align == Align::Left ? 0 : align == Align::Centre ? 0.5f : 1; }
float Part(Upright upright) { return upright == Upright::Bottom ? 0 : upright == Upright::Middle ? 0.5f : 1; }

}

void AlignByGlyphs(TextLayout& layout, const TextStyle& style, const Rectangle& box)
{
    float left = INFINITY, right = -INFINITY, bottom = INFINITY, top = -INFINITY;
    for (const TextQuad& quad : layout._quads)
        if (quad._box._width > 0) {
            left = std::min(left, quad._box._x), right = std::max(right, quad._box._x + quad._box._width);
            bottom = std::min(bottom, quad._box._y), top = std::max(top, quad._box._y + quad._box._height);
        }
    if (left > right)
        return;
    const Point by{box._x + (box._width - (right - left)) * Part(style._align) - left,
                   box._y + (box._height - (top - bottom)) * Part(style._upright) - bottom};
    for (TextQuad& quad : layout._quads)
        quad.Move(by);
    for (TextRow& row : layout._rows)
        row._left += by._x, row._baseline += by._y;
}

TextLayout BreakLines(std::u16string_view text, const TextStyle& style, const Rectangle& box)
{
    TextLayout layout;
    layout._size = style._size;
    Typeface* face = Typeface::Of(style._font);
    if (!face || text.empty())
        return layout;
    Setter setter{*face, style, {text, *face}};
    float size = setter.BestSize(box);
    std::u16string shown;
    if (TakesMoreLines(setter, size, box) && !setter.IsShort(size, box)) {
        layout._kept = LengthThatFits(text, setter, size, box);
        shown = layout.Shown(text);
        setter._lines = {shown, *face};
    }
    layout._size = size;
    layout._rows = setter.Break(size, box._width);
    layout._extent = {setter._lines.Widest() * size, setter.Height(size, layout._rows.size())};
    return layout;
}

TextLayout LayOut(std::u16string_view text, const TextStyle& style, const Rectangle& box)
{
    TextLayout layout = BreakLines(text, style, box);
    if (layout._rows.empty())
        return layout;
    Typeface* face = Typeface::Of(style._font);
    const float size = layout._size;
    const float top = box._y + box._height * Part(style._upright) + layout._extent._y * (1 - Part(style._upright));
    for (size_t i = 0; i < layout._rows.size(); ++i) {
        TextRow& row = layout._rows[i];
        row._width *= size;
        row._left = box._x + (box._width - row._width) * Part(style._align);
        row._baseline = top - size * (face->Ascent() + float(i) * face->LineHeight() * style._lineSpacing);
    }
    MakeQuads(*face, layout, layout.Shown(text));
    if (style._placeMarks)
        for (size_t i = 0; i < layout._rows.size(); ++i)
            PlaceMarks(*face, layout, layout._rows[i]._firstQuad, layout.EndOfRow(i));
    if (style._byGlyphs)
        AlignByGlyphs(layout, style, box);
    return layout;
}

Point MeasureText(std::string_view text, const TextStyle& style, float width)
{
    return MeasureText(Utf16(text), style, width);
}

Point MeasureText(std::u16string_view text, const TextStyle& style, float width)
{
    Typeface* face = Typeface::Of(style._font);
    if (!face || text.empty())
        return {};
    Setter setter{*face, style, {text, *face}};
    const size_t rows = setter.Break(style._size, width).size();
    return {setter._lines.Widest() * style._size, setter.Height(style._size, rows)};
}

}
