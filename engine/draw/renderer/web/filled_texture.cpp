#include "filled_texture.h"
#include "engine/draw/renderer/texture_body.h"
#include "engine/draw/window.h"

namespace engine {

uint32_t NameToFill(Texture& texture, int width, int height)
{
    if (!Window::MakeReady())
        return 0;
    if (texture.Width() != width || texture.Height() != height) {
        texture = TextureBody::Of(width, height, {});
        texture.Body()->_isDrawn = texture.Body()->_isAlone = true;
    }
    ++TexturesOnCard::_changes;
    uint32_t name = 0;
    TexturesOnCard::Use(*texture.Body(), name);
    return name;
}

bool IsFilled(const Texture& texture) { return texture && texture.Body()->_own; }

}
