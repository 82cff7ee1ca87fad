#include "filled_texture.h"
#include "engine/draw/renderer/textures_on_card.h"
#include "engine/draw/window.h"

namespace engine {

uint32_t NameToFill(Texture& texture, int width, int height)
{
    if (!Window::MakeReady())
        return 0;
    if (texture.Width() != width || texture.Height() != height)
        texture = TextureBody::Of(width, height, {._kind = PictureSource::Kind::Drawn});
    ++TexturesOnCard::_changes;
    TexturesOnCard::Send(*texture.Body());
    return texture.Body()->_place._own;
}

bool IsFilled(const Texture& texture) { return texture && texture.Body()->_place.IsThere(); }

}
