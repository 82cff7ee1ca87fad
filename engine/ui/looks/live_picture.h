#pragma once
#include "engine/draw/graphic.h"

namespace engine {

enum class FitPicture : uint8_t { Stretch, Inside, Around };
DESCRIBE_ENUM(FitPicture, Stretch, Inside, Around)

/// Shows what changes all the time: a video, the device's camera, what another camera sees, a page.
class LivePicture final : public Graphic {
public:
    void SetTexture(const Texture& texture);
    const Texture& Shown() const { return _texture; }

    FitPicture _fit = FitPicture::Stretch; // Around: the picture fills the rectangle, and what sticks out is cut off
    bool _mirrored = false;                // left and right swapped
    Picture _picture;                      // shown until there is a texture

    void Draw(Painter& painter) override;

private:
    Texture _texture;

    DESCRIBE(LivePicture, Graphic, _fit, _mirrored, _picture)
};

}
