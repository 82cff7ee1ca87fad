#include "engine/ui/typing/field_view.h"
#include "engine/draw/shape.h"
#include "engine/scene/space.h"
#include "engine/text/text.h"
#include <algorithm>
#include <cmath>
#include <utility>

namespace engine {

// Measures of a line, as parts of the letters' size.
static constexpr float BelowBaseline = 0.3f, HeightOfLine = 1.2f;
static constexpr float CaretWidth = 6;

// ---- gaps ----

Gaps::Gaps(Text& text, std::u16string value)
    : _value(std::move(value)), _letters(text.LetterPlaces()), _size(text.FittedSize())
{
    _letters.resize(_value.size(), _letters.empty() ? LetterPlace{} : _letters.back());
    const TextStyle style = text.Style();
    const Typeface* face = Typeface::Of(style._font);
    _lineHeight = _size * style._lineSpacing * (face ? face->LineHeight() : 1);
    if (!_letters.empty())
        return;
    const TextLayout& own = text.Layout();
    const TextLayout empty = own._rows.empty() ? LayOut(u" ", style, text.Owner().LocalRect()) : own;
    if (empty._rows.empty())
        return;
    const TextRow& row = empty._rows.front();
    _ofEmptyText = {row._left + (style._align == Align::Right ? row._width : 0), row._baseline};
}

bool Gaps::IsInsideALetter(std::u16string_view text, size_t gap)
{
    const char16_t code = gap > 0 && gap < text.size() ? text[gap] : u' ';
    const bool isMark = (code >= 0x64B && code <= 0x65F) || code == 0x670 || (code >= 0x300 && code < 0x370);
    return isMark || (code >= 0xDC00 && code < 0xE000);
}

Point Gaps::PlaceOf(size_t gap) const
{
    if (_letters.empty())
        return _ofEmptyText;
    return gap == 0 ? _letters.front()._from : _letters[std::min(gap, _letters.size()) - 1]._to;
}

size_t Gaps::NearestTo(Point place) const
{
    const auto distance = [&](size_t gap) {
        const Point way = PlaceOf(gap) - place;
        return std::pair(std::round(std::abs(way._y)), std::abs(way._x)); // first the line, then the letter
    };
    size_t best = 0;
    for (size_t gap = 1; gap <= _value.size(); ++gap)
        if (!IsInsideALetter(_value, gap) && distance(gap) < distance(best))
            best = gap;
    return best;
}

bool Gaps::AreOnOneLine(Point a, Point b) const { return std::abs(a._y - b._y) < _lineHeight / 2; }

size_t Gaps::Beside(size_t gap, int lines) const
{
    const size_t found = NearestTo(PlaceOf(gap) - Point{0, _lineHeight * float(lines)});
    if (!AreOnOneLine(PlaceOf(found), PlaceOf(gap)))
        return found;
    return lines < 0 ? 0 : _value.size();
}

size_t Gaps::EndOfLine(size_t gap, int direction) const
{
    const Point start = PlaceOf(gap);
    while (gap + direction <= _value.size() && AreOnOneLine(PlaceOf(gap + direction), start))
        gap += direction;
    return gap;
}

std::vector<Rectangle> Gaps::Between(size_t from, size_t to) const
{
    std::vector<Rectangle> areas;
    for (size_t i = from; i < std::min(to, _letters.size()); ++i) {
        const auto [a, b] = _letters[i];
        if (AreOnOneLine(a, b) && a._x != b._x)
            areas.push_back(
                {std::min(a._x, b._x), a._y - _size * BelowBaseline, std::abs(b._x - a._x), _size * HeightOfLine});
    }
    // Neighbours are joined, or there would be seams between them.
    std::ranges::sort(areas, {}, [](const Rectangle& area) { return std::pair(area._y, area._x); });
    std::vector<Rectangle> joined;
    for (const Rectangle& area : areas)
        if (!joined.empty() && joined.back()._y == area._y && area._x < joined.back()._x + joined.back()._width + 1)
            joined.back()._width = area._x + area._width - joined.back()._x;
        else
            joined.push_back(area);
    return joined;
}

// ---- the view ----

static void AddMark(Object& parent, Name name, const Rectangle& area, Colour colour)
{
    Object& mark = Make(name, &parent);
    mark.SetRect({{0.5f, 0.5f}, {0.5f, 0.5f}, {0.5f, 0.5f}, {}, {area._width, area._height}});
    mark.SetPosition({area._x + area._width / 2, area._y + area._height / 2, 0});
    auto& shape = mark.Add<Shape>();
    shape.SetColour(colour);
    shape._radius = CaretWidth / 2;
    shape._takesTouches = false;
}

static Rectangle CaretAt(const Gaps& gaps, size_t gap)
{
    const Point at = gaps.PlaceOf(gap);
    return {at._x - CaretWidth / 2, at._y - gaps.Size() * BelowBaseline, CaretWidth, gaps.Size() * HeightOfLine};
}

void FieldView::Show(Text& text, const Gaps& gaps, size_t caret, size_t anchor, Colour tint)
{
    if (_marks)
        _marks->Destroy();
    _marks = &Make("Marks", &text.Owner());
    _marks->SetRect({{0, 0}, {1, 1}, text.Owner().Pivot(), {}, {}});
    for (const Rectangle& area : gaps.Between(std::min(caret, anchor), std::max(caret, anchor)))
        AddMark(*_marks, "Selection", area, {tint._r, tint._g, tint._b, 0.35f});
    AddMark(*_marks, "Caret", CaretAt(gaps, caret), tint);
    ScrollTo(text, gaps, caret);
}

/// The offset nearest to `scrolled` that brings the place between the edges.
static float Inside(float scrolled, float place, float low, float high)
{
    return low < high ? std::clamp(scrolled, low - place, high - place) : 0;
}

void FieldView::ScrollTo(Text& text, const Gaps& gaps, size_t caret)
{
    const Rectangle box = text.Owner().LocalRect();
    const Point at = gaps.PlaceOf(caret), extent = text.Layout()._extent;
    // The text element moves no further than the text sticks out. When the text gets shorter, the element moves back.
    const Point over{std::max(0.0f, extent._x - box._width), std::max(0.0f, extent._y - box._height)};
    Point wanted{std::clamp(_scrolled._x, -over._x, over._x), std::clamp(_scrolled._y, -over._y, over._y)};
    wanted._x = Inside(wanted._x, at._x, box._x, box._x + box._width);
    if (text.Layout()._rows.size() > 1)
        wanted._y =
            Inside(wanted._y, at._y, box._y + gaps.Size() * BelowBaseline * 2, box._y + box._height - gaps.Size());
    else
        wanted._y = 0;
    text.Owner().SetAnchored(text.Owner().Anchored() + wanted - std::exchange(_scrolled, wanted));
}

void FieldView::Clear(Text& text)
{
    if (_marks)
        _marks->Destroy();
    if (_scrolled != Point{})
        text.Owner().SetAnchored(text.Owner().Anchored() - std::exchange(_scrolled, {}));
}

}
