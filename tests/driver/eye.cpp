#include "eye.h"
#include "engine/core.h"
#include "engine/draw/shape.h"
#include "engine/scene/screen.h"
#include "engine/text/ink.h"
#include "engine/text/text.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/devices/hand.h"
#include "engine/ui/groups.h"
#include "engine/ui/mask.h"
#include <algorithm>
#include <fmt/format.h>

namespace {

constexpr float SmallestLetters = 22; // screen units

struct Area {
    float _left = INFINITY, _bottom = INFINITY, _right = -INFINITY, _top = -INFINITY;

    bool IsEmpty() const { return _left >= _right || _bottom >= _top; }
    float Size() const { return IsEmpty() ? 0 : (_right - _left) * (_top - _bottom); }
    void Add(Point corner)
    {
        _left = std::min(_left, corner._x), _right = std::max(_right, corner._x);
        _bottom = std::min(_bottom, corner._y), _top = std::max(_top, corner._y);
    }
    Area Common(const Area& other) const
    {
        return {std::max(_left, other._left), std::max(_bottom, other._bottom), std::min(_right, other._right),
                std::min(_top, other._top)};
    }
    /// How far this area reaches beyond the other one.
    float Beyond(const Area& other) const
    {
        return std::max({other._left - _left, other._bottom - _bottom, _right - other._right, _top - other._top});
    }
};

Area OnScreen(const Object& object, const Rectangle& part)
{
    Area area;
    for (const Point corner : {Point{part._x, part._y}, Point{part._x + part._width, part._y + part._height}})
        area.Add(Hand::PlaceOf(object, {corner._x, corner._y, 0}));
    return area;
}
Area OnScreen(const Object& object) { return OnScreen(object, object.LocalRect()); }

/// The part of the area that masks and the edges of the screen leave visible.
Area Seen(const Object& object, Area area)
{
    area = area.Common({0, 0, Screen::Width(), Screen::Height()});
    for (const Object* above = &object; above; above = above->Parent())
        if (above->Get<Mask>())
            area = area.Common(OnScreen(*above));
    return area;
}

bool IsPanel(const Object& object)
{
    const Shape* shape = object.Get<Shape>();
    return shape && shape->IsOn() && shape->Opacity() > 0.1f &&
           (shape->_colour._a > 0.1f || (shape->_border > 0 && shape->_edge._a > 0.1f));
}

const Object& CardOf(const Object& text)
{
    for (const Object* above = text.Parent(); above && !above->Get<Canvas>(); above = above->Parent())
        if (IsPanel(*above))
            return *above;
    return text;
}

std::string NameOf(const Object& object)
{
    return object.Parent() ? fmt::format("{}/{}", object.Parent()->NameText(), object.NameText())
                           : std::string(object.NameText());
}

Area InkOf(Text& text)
{
    Area ink;
    for (const TextQuad& quad : text.Layout()._quads)
        if (quad._box._width > 0)
            for (const int corner : {1, 3})
                ink.Add(Hand::PlaceOf(text.Owner(), {quad.Corner(corner)._x, quad.Corner(corner)._y, 0}));
    return ink;
}

/// Returns false if a part of a letter is cut off. To find out, draws each letter alone and compares it with the whole
/// line.
bool IsDrawnWhole(Text& text)
{
    const TextLayout& layout = text.Layout();
    Typeface* face = Typeface::Of(text.GetFont());
    for (size_t row = 0; face && row < layout._rows.size(); ++row) {
        const TextQuad* const first = layout._quads.data() + layout._rows[row]._firstQuad;
        const TextQuad* const last = layout._quads.data() + layout.EndOfRow(row);
        const Point origin{layout._rows[row]._left, layout._rows[row]._baseline};
        const Ink line = DrawLetters(*face, first, last, origin, layout._size, 1);
        for (const TextQuad* letter = first; letter != last; ++letter) {
            const Ink own = DrawLetters(*face, letter, letter + 1, origin, layout._size, 1);
            for (int y = 0; y < own._height; ++y)
                for (int x = 0; x < own._width; ++x) {
                    const int column = own._left + x - line._left, above = own._bottom + y - line._bottom;
                    if (own._coverage[size_t(y * own._width + x)] >
                        line._coverage[size_t(above * line._width + column)] + 64)
                        return false;
                }
        }
    }
    return true;
}

std::string FaultOf(Text& text)
{
    const Object& owner = text.Owner();
    const TextLayout& layout = text.Layout();
    const Area ink = InkOf(text);
    if (ink.IsEmpty() || Seen(owner, ink).Size() < ink.Size() * 0.3f)
        return {};
    const Area unit = OnScreen(owner, {0, 0, 1, 1});
    // The marks above and below the letters may reach a little over the edge of a card.
    const float size = layout._size * (unit._top - unit._bottom), marks = size * 0.15f;
    Area card = OnScreen(CardOf(owner));
    card._bottom -= marks, card._top += marks;
    if (&CardOf(owner) == &owner)
        card._bottom = -INFINITY, card._top = INFINITY;
    if (const float beyond = ink.Beyond(card); beyond > 14)
        return fmt::format("reaches {:.0f} screen units beyond {}", beyond, NameOf(CardOf(owner)));
    if (size < SmallestLetters)
        return fmt::format("is too small to read: {:.0f} screen units, not {}", size, SmallestLetters);
    if (!IsDrawnWhole(text))
        return "is partly cut off";
    return {};
}

}

std::vector<std::string> Eye::Faults()
{
    std::vector<std::string> faults;
    std::vector<const Object*> cards;
    // Only texts of several letters. Sometimes each letter of a word is a text of its own, and these texts touch each
    // other.
    std::vector<Text*> names;
    for (Graphic* graphic : GraphicsOnScreen()) {
        const Object& owner = graphic->Owner();
        if (graphic->Opacity() < 0.1f || CanvasGroup::OpacityOf(owner) < 0.1f)
            continue;
        auto* text = dynamic_cast<Text*>(graphic);
        if (text && text->Layout()._quads.size() > 4)
            names.push_back(text);
        if (text)
            if (const std::string fault = FaultOf(*text); !fault.empty())
                faults.push_back(fmt::format("{} \"{}\" {}", NameOf(owner), text->Written(), fault));
        if (IsPanel(owner) && graphic->_takesTouches)
            cards.push_back(&owner);
    }
    for (const Object* one : cards)
        for (const Object* other : cards)
            if (one < other && one->Parent() == other->Parent() && one->Parent()->Get<LayoutGroup>()) {
                const Area first = Seen(*one, OnScreen(*one)), second = Seen(*other, OnScreen(*other));
                if (first.Common(second).Size() > std::min(first.Size(), second.Size()) * 0.05f)
                    faults.push_back(fmt::format("{} and {} overlap", NameOf(*one), NameOf(*other)));
            }
    // Only compares texts on the same card. Texts on different cards may cover each other, for example under a popup.
    for (size_t i = 0; i < names.size(); ++i)
        for (size_t k = 0; k < i; ++k)
            if (&CardOf(names[i]->Owner()) == &CardOf(names[k]->Owner()) &&
                names[i]->Written() != names[k]->Written()) { // a coloured copy may lie over a text
                const Area first = InkOf(*names[i]), second = InkOf(*names[k]);
                if (first.Common(second).Size() > std::min(first.Size(), second.Size()) * 0.1f)
                    faults.push_back(
                        fmt::format("\"{}\" and \"{}\" overlap", names[i]->Written(), names[k]->Written()));
            }
    return faults;
}
