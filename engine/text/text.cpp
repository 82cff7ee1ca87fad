#include "text.h"
#include "engine/core.h"
#include "ink.h"
#include <algorithm>
#include <cmath>

namespace engine {

COMPONENT(Text);

// ---- what it says ----

void Text::SetText(std::string_view text) { SetShaped(text, {}); }

void Text::SetShaped(std::string_view display, std::string_view written)
{
    if (_text == display && _written == written)
        return;
    _text = display;
    _written = written;
    Changed();
}

void Text::SetNumber(int number) { SetText(std::to_string(number)); }

// ---- where it stands ----

TextStyle Text::Style() const
{
    TextStyle style;
    style._font = _font;
    style._size = _size, style._lineSpacing = _lineSpacing;
    style._align = _align, style._upright = _upright;
    style._wrap = _wrap, style._byGlyphs = _byGlyphs;
    style._bestFit = _bestFit, style._smallest = _smallest, style._largest = _largest;
    style._mostLines = _mostLines;
    return style;
}

void Text::Changed()
{
    _fresh = false;
    Redraw();
}

TextLayout Text::MakeLayout() const
{
    TextLayout layout = LayOut(Utf16(GetText()), Style(), Owner().LocalRect());
    return layout;
}

static bool Same(const Rectangle& a, const Rectangle& b)
{
    return a._x == b._x && a._y == b._y && a._width == b._width && a._height == b._height;
}

const TextLayout& Text::Layout()
{
    const Rectangle box = Owner().LocalRect();
    if (!_fresh || !Same(box, _laidOutIn)) {
        _layout = MakeLayout();
        _laidOutIn = box;
        _fresh = true;
    }
    return _layout;
}

std::vector<LetterPlace> Text::LetterPlaces()
{
    const std::u16string text = Utf16(GetText());
    const TextLayout& layout = Layout();
    Typeface* face = Typeface::Of(_font);
    std::vector<LetterPlace> places(text.size());
    for (size_t row = 0; face && row < layout._rows.size(); ++row) {
        const TextRow& line = layout._rows[row];
        const size_t end = row + 1 < layout._rows.size() ? layout._rows[row + 1]._start : text.size();
        Point pen{line._left, line._baseline};
        if (row > 0)
            places[line._start - 1]._to = pen;
        for (size_t i = line._start; i < end; ++i) {
            places[i]._from = pen;
            pen._x += text[i] == u'\n' ? 0 : face->Look(text[i])._advance * layout._size;
            places[i]._to = pen;
        }
    }
    return places;
}

Point Text::NaturalSize(float width) const { return MeasureText(GetText(), Style(), width); }

// ---- how it is drawn ----

namespace {

constexpr float WidestPicture = 1800; // pixels; the atlas of all pictures is a little wider

/// Letters next to each other that are drawn together.
struct Stretch {
    const TextQuad* _first;
    const TextQuad* _last;
    const Colour* _colour; // null: the text's own tint

    float Width() const { return _last[-1]._pen._x + _last[-1]._box._width - _first->_pen._x; }
};

const Colour* ColourOf(const TextLayout& layout, const TextQuad& quad)
{
    for (const TextSpan& span : layout._spans)
        if (quad._at - span._from < span._count)
            return &span._colour;
    return nullptr;
}

/// A line is one picture, unless it changes its colour or is too wide: then it is cut between words.
std::vector<Stretch> CutRow(const TextLayout& layout, size_t row, float widest)
{
    std::vector<Stretch> stretches;
    const TextQuad* const end = layout._quads.data() + layout.EndOfRow(row);
    const TextQuad* word = nullptr;
    for (const TextQuad* quad = layout._quads.data() + layout._rows[row]._firstQuad; quad != end; ++quad) {
        const Colour* colour = ColourOf(layout, *quad);
        if (stretches.empty() || colour != stretches.back()._colour) {
            stretches.push_back({quad, quad, colour});
            word = quad;
        } else if (quad->_at != quad[-1]._at + 1)
            word = quad;
        Stretch& last = stretches.back();
        last._last = quad + 1;
        if (last.Width() > widest && word != last._first) {
            last._last = word;
            stretches.push_back({word, quad + 1, colour});
        }
    }
    return stretches;
}

}

void Text::Draw(Painter& painter)
{
    Typeface* face = Typeface::Of(_font);
    const float pixels = painter.Pixels();
    const TextLayout& layout = Layout();
    if (!face || pixels <= 0)
        return;
    for (size_t row = 0; row < layout._rows.size(); ++row)
        for (const Stretch& letters : CutRow(layout, row, WidestPicture / pixels)) {
            // A single letter may fill the screen. Then it is drawn smaller, and stretched.
            const float fine = std::min(pixels, WidestPicture / std::max(letters.Width(), layout._size * 2));
            const Point origin{letters._first->_pen._x, layout._rows[row]._baseline};
            const Ink ink = DrawLetters(*face, letters._first, letters._last, origin, layout._size, fine,
                                        {_bold, _italic, _underline});
            if (ink._coverage.empty())
                continue;
            const Rectangle area{origin._x + float(ink._left) / fine, origin._y + float(ink._bottom) / fine,
                                 float(ink._width) / fine, float(ink._height) / fine};
            const Texture picture = Texture::FromCoverage(ink._width, ink._height, ink._coverage.data());
            painter.Sharp(area, picture, letters._colour ? *letters._colour : Colour{}, letters._colour);
        }
}

}
