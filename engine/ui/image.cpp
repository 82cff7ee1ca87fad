#include "engine/ui/image.h"
#include <algorithm>
#include <cmath>

namespace engine {

COMPONENT(Image);

void Image::SetPicture(Picture picture)
{
    _picture = picture;
    _texture = {};
    Redraw();
}
void Image::SetTexture(const Texture& texture)
{
    _texture = texture;
    Redraw();
}
void Image::ShowInstead(Picture picture)
{
    if (_instead._file == picture._file)
        return;
    _instead = picture;
    Redraw();
}

Texture Image::Shown() const
{
    if (_instead._file != Name())
        return Texture::Of(_instead);
    return _texture ? _texture : Texture::Of(_picture);
}

void Image::SetFill(float part)
{
    part = std::isnan(part) ? 0 : Clamp(part, 0, 1);
    if (part == _fill)
        return;
    _fill = part;
    Redraw();
}

Point Image::NaturalSize(float) const
{
    const Texture texture = Shown();
    return {float(texture.Width()), float(texture.Height())};
}
void Image::UseNativeSize() { Owner().SetSize(NaturalSize(0)); }

// ---- drawing ----

static Rectangle FitInside(const Rectangle& area, const Texture& texture)
{
    const float scale = std::min(area._width / float(texture.Width()), area._height / float(texture.Height()));
    const float width = scale * float(texture.Width()), height = scale * float(texture.Height());
    return {area._x + (area._width - width) / 2, area._y + (area._height - height) / 2, width, height};
}

void Image::Draw(Painter& painter)
{
    const Texture texture = Shown();
    Rectangle area = Owner().LocalRect();
    if (!texture || !texture.Width() || !texture.Height() || _fill <= 0)
        return;
    if (_keepAspect)
        area = FitInside(area, texture);
    if (_frame._left + _frame._right + _frame._top + _frame._bottom > 0)
        return DrawFrame(painter, area, texture);
    if (_tiled)
        return DrawTiles(painter, area, texture);
    if (_filling == Filling::Circle)
        return DrawSector(painter, area, texture);

    Rectangle part{0, 0, 1, 1};
    const bool across = _filling == Filling::ToRight || _filling == Filling::ToLeft;
    const float empty = 1 - _fill;
    (across ? part._width : part._height) = _fill;
    (across ? area._width : area._height) *= _fill;
    if (_filling == Filling::ToLeft) {
        part._x = empty;
        area._x += area._width / _fill * empty;
    } else if (_filling == Filling::Down) {
        part._y = empty;
        area._y += area._height / _fill * empty;
    }
    Put(painter, area, texture, part);
}

/// Draws a part of the picture. If the image is mirrored, `part` is measured in the mirrored picture.
void Image::Put(Painter& painter, Rectangle area, const Texture& texture, Rectangle part) const
{
    if (_mirrored)
        part = {1 - part._x, part._y, -part._width, part._height};
    painter.Picture(area, texture, {}, part);
}

namespace {
/// A picture with a frame is cut into three columns and three rows. This holds the four edges of the columns, or of the
/// rows: `_at` in the element, and `_part` as fractions of the picture.
struct Lines {
    float _at[4], _part[4];

    Lines(float from, float length, float before, float after, float pixels, float scale)
    {
        // Without room for both sides, they shrink together.
        const float both = (before + after) * scale;
        scale = both > length && both > 0 ? scale * length / both : scale;
        const float at[] = {from, from + before * scale, from + length - after * scale, from + length};
        const float part[] = {0, before / pixels, 1 - after / pixels, 1};
        std::copy_n(at, 4, _at);
        std::copy_n(part, 4, _part);
    }
};
}

void Image::DrawFrame(Painter& painter, const Rectangle& area, const Texture& texture) const
{
    const Lines x(area._x, area._width, _frame._left, _frame._right, float(texture.Width()), _frameScale);
    const Lines y(area._y, area._height, _frame._bottom, _frame._top, float(texture.Height()), _frameScale);
    for (int i = 0; i < 3; ++i)
        for (int j = 0; j < 3; ++j) {
            const Rectangle piece{x._at[i], y._at[j], x._at[i + 1] - x._at[i], y._at[j + 1] - y._at[j]};
            const Rectangle part{x._part[i], y._part[j], x._part[i + 1] - x._part[i], y._part[j + 1] - y._part[j]};
            if (piece._width > 0 && piece._height > 0 && !(_frameOnly && i == 1 && j == 1))
                Put(painter, piece, texture, part);
        }
}

void Image::DrawTiles(Painter& painter, const Rectangle& area, const Texture& texture) const
{
    const float width = float(texture.Width()) * _frameScale, height = float(texture.Height()) * _frameScale;
    constexpr float MostTiles = 4096; // a tiny picture on a large element is a mistake
    if (width * height <= 0 || area._width * area._height / (width * height) > MostTiles)
        return;
    for (float y = 0; y < area._height; y += height)
        for (float x = 0; x < area._width; x += width) {
            const float wide = std::min(width, area._width - x), high = std::min(height, area._height - y);
            Put(painter, {area._x + x, area._y + y, wide, high}, texture, {0, 0, wide / width, high / height});
        }
}

void Image::DrawSector(Painter& painter, const Rectangle& area, const Texture& texture) const
{
    painter.Sector(area, texture, _fillFrom, _fill * (_clockwise ? -360 : 360));
}

}
