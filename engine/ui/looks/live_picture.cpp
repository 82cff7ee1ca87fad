#include "engine/ui/looks/live_picture.h"
#include <algorithm>

namespace engine {

COMPONENT(LivePicture);

void LivePicture::SetTexture(const Texture& texture)
{
    if (texture == _texture)
        return;
    _texture = texture;
    Redraw();
}

void LivePicture::Draw(Painter& painter)
{
    const Texture texture = _texture ? _texture : Texture::Of(_picture);
    Rectangle area = Owner().LocalRect(), part{0, 0, 1, 1};
    const float width = float(texture.Width()), height = float(texture.Height());
    if (!texture || width <= 0 || height <= 0 || area._width <= 0 || area._height <= 0)
        return;
    const float scaleX = area._width / width, scaleY = area._height / height;
    const auto narrow = [](float& from, float& length, float by) {
        from += length * (1 - by) / 2;
        length *= by;
    };
    if (_fit == FitPicture::Inside) {
        narrow(area._x, area._width, std::min(1.0f, scaleY / scaleX));
        narrow(area._y, area._height, std::min(1.0f, scaleX / scaleY));
    } else if (_fit == FitPicture::Around) {
        narrow(part._x, part._width, std::min(1.0f, scaleX / scaleY));
        narrow(part._y, part._height, std::min(1.0f, scaleY / scaleX));
    }
    if (_mirrored)
        part = {part._x + part._width, part._y, -part._width, part._height};
    painter.Picture(area, texture, {}, part);
}

}
