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

void Text::SetSpans(std::vector<TextSpan> spans)
{
    _spans = std::move(spans);
    Changed();
}

// ---- where it stands ----

TextStyle Text::Style() const
{
    TextStyle style;
    style._font = _font;
    style._size = _size, style._lineSpacing = _lineSpacing;
    style._align = _align, style._upright = _upright;
    style._wrap = _wrap, style._byGlyphs = _byGlyphs;
    style._bestFit = _bestFit, style._smallest = _smallest, style._largest = _largest;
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
    layout._spans = _spans;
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

Point Text::NaturalSize(float width) const { return MeasureText(GetText(), Style(), width); }

// ---- how it is drawn ----

namespace {

/// Letters next to each other that are drawn together.
struct Stretch {
    const TextQuad* _first;
    const TextQuad* _last;
};

/// Cuts at blanks what would be too wide for one picture.
template <class F>
void EachPicture(Stretch all, float widest, F&& draw)
{
    const TextQuad* from = all._first;
    const TextQuad* word = from;
    for (const TextQuad* quad = from; quad != all._last; ++quad) {
        if (quad != from && quad->_at != quad[-1]._at + 1)
            word = quad;
        if (quad->_box._x + quad->_box._width - from->_pen._x > widest && word != from) {
            draw(Stretch{from, word});
            from = word;
        }
    }
    draw(Stretch{from, all._last});
}

}

void Text::Draw(Painter& painter)
{
    Typeface* face = Typeface::Of(_font);
    const float pixels = painter.Pixels();
    const TextLayout& layout = Layout();
    if (!face || pixels <= 0)
        return;
    const auto draw = [&](const TextRow& row, Stretch letters, const Colour* colour) {
        const Point origin{letters._first->_pen._x, row._baseline};
        const Ink ink = DrawLetters(*face, letters._first, letters._last, origin, layout._size, pixels,
                                    {_bold, _italic, _underline});
        if (ink._coverage.empty())
            return;
        const Rectangle area{origin._x + float(ink._left) / pixels, origin._y + float(ink._bottom) / pixels,
                             float(ink._width) / pixels, float(ink._height) / pixels};
        const Texture picture = Texture::FromCoverage(ink._width, ink._height, ink._coverage.data());
        painter.Sharp(area, picture, colour ? *colour : Colour{}, colour != nullptr);
    };

    constexpr float WidestPicture = 1800; // pixels; the pages that hold all pictures are a little wider
    const auto colourOf = [&layout](const TextQuad& quad) -> const Colour* {
        for (const TextSpan& span : layout._spans)
            if (quad._at - span._from < span._count)
                return &span._colour;
        return nullptr;
    };
    for (size_t i = 0; i < layout._rows.size(); ++i) {
        const TextQuad* quad = layout._quads.data() + layout._rows[i]._firstQuad;
        const TextQuad* end = layout._quads.data() + layout.EndOfRow(i);
        while (quad != end) {
            const Colour* colour = colourOf(*quad);
            const TextQuad* last = quad + 1;
            while (last != end && colourOf(*last) == colour)
                ++last;
            EachPicture({quad, last}, WidestPicture / pixels,
                        [&](Stretch letters) { draw(layout._rows[i], letters, colour); });
            quad = last;
        }
    }
}

}
