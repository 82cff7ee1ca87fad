#include "engine/draw/graphic.h"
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

void Graphic::SetMaterial(Material* material)
{
    _material = material;
    Redraw();
}
Material& Graphic::OwnMaterial()
{
    Material* shared = GetMaterial();
    if (shared && &shared->Owner() == &Owner())
        return *shared;
    Material& own = Owner().Add<Material>();
    if (shared)
        own.TakeLooks(*shared);
    SetMaterial(&own);
    return own;
}

void Graphic::SetDrawLayer(Name layer)
{
    _drawLayer = layer;
    ++Gathered::_layerChanges;
}

Point Graphic::NaturalSize(float) const { return {}; }

void DrawGroup::Changed() { ++Gathered::_groupChanges; }

}
