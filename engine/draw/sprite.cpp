#include "sprite.h"
#include "engine/scene/space.h"

namespace engine {

COMPONENT(Sprite);

static constexpr float PixelsInAUnit = 100;

void Sprite::SetPicture(Picture picture)
{
    _picture = picture;
    _texture = {};
    Redraw();
}
void Sprite::SetTexture(const Texture& texture)
{
    _texture = texture;
    Redraw();
}
void Sprite::SetSize(Point size)
{
    _size = size;
    Redraw();
}
void Sprite::SetMirrored(bool x, bool y)
{
    _mirrored = x;
    _upsideDown = y;
    Redraw();
}
void Sprite::SetOffset(Point offset)
{
    _offset = offset;
    Redraw();
}

Point Sprite::NaturalSize(float) const
{
    const Texture texture = GetTexture();
    return Point{float(texture.Width()), float(texture.Height())} / PixelsInAUnit;
}
Point Sprite::Size() const
{
    if (_size._x > 0 && _size._y > 0)
        return _size;
    const Point natural = NaturalSize();
    const auto part = [](float own, float natural) { return own > 0 ? own : natural; };
    return {part(_size._x, natural._x), part(_size._y, natural._y)};
}
Rectangle Sprite::Bounds() const
{
    const Point size = Size();
    return {-_pivot._x * size._x, -_pivot._y * size._y, size._x, size._y};
}

void Sprite::SetRepeat(Point repeat)
{
    _repeat = repeat;
    Redraw();
}

void Sprite::Draw(Painter& painter)
{
    const Texture texture = GetTexture();
    Rectangle area = Bounds();
    if (_frame > 0)
        return painter.Frame(area, texture, _frame, 1 / PixelsInAUnit);
    if (_mirrored) {
        area._x += area._width;
        area._width = -area._width;
    }
    if (_upsideDown) {
        area._y += area._height;
        area._height = -area._height;
    }
    painter.Tiles(area, texture, _repeat, _offset);
}

}
