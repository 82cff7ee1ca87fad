#include "graphic.h"
#include "flat_list.h"
#include "gathered.h"

namespace engine {

void Graphic::SetTint(Colour tint)
{
    _tint = tint;
    ++_tintVersion;
    ++FlatList::_changes;
}
void Graphic::SetStateTint(Colour tint)
{
    _stateTint = tint;
    ++_tintVersion;
    ++FlatList::_changes;
}
void Graphic::SetOutline(Colour colour, Point distance)
{
    _outline = colour;
    _outlineAt = distance;
    Redraw();
}
void Graphic::SetOpacity(float opacity) { SetTint({_tint._r, _tint._g, _tint._b, opacity}); }

void Graphic::Redraw()
{
    ++_drawVersion;
    ++FlatList::_changes;
}

Point Graphic::NaturalSize(float) const { return {}; }

void DrawGroup::Changed() { ++Gathered::_groupChanges; }

}
