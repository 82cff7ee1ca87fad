#include "engine/draw/material.h"
#include "flat_list.h"
#include "solid_list.h"

namespace engine {

COMPONENT(Material);

void Material::SetColour(Colour colour)
{
    _colour = colour;
    ++_version;
    ++FlatList::_changes;
    ++SolidList::_changes;
}
void Material::SetPicture(Picture picture)
{
    _picture = picture;
    SetColour(_colour);
}
void Material::TakeLooks(const Material& other)
{
    _picture = other._picture;
    _plain = other._plain;
    SetColour(other._colour);
}

}
