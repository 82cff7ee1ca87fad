#pragma once
#include "engine/draw/graphic.h"

namespace engine {

enum class FitPicture : uint8_t { Stretch, Inside, Around };
DESCRIBE_ENUM(FitPicture, Stretch, Inside, Around)

/// Shows a picture that code sets while the app runs, such as a video, a photo or what a camera sees.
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
