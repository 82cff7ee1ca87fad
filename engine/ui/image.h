#pragma once
#include "engine/draw/graphic.h"
#include "engine/ui/groups.h"

namespace engine {

enum class Filling : uint8_t { ToRight, ToLeft, Up, Down, Circle };
DESCRIBE_ENUM(Filling, ToRight, ToLeft, Up, Down, Circle)

/// A picture in its object's rectangle.
class Image final : public Graphic {
public:
    void SetPicture(Picture picture);
    void SetTexture(const Texture& texture); // shows a texture made or loaded at run time, in place of the picture
    Texture Shown() const;                   // what is drawn, or none
    void ShowInstead(Picture picture);       // replaces the image's own picture until you pass an empty one

    void SetFill(float part); // the part that is drawn, limited to 0 ... 1
    float Fill() const { return _fill; }
    void UseNativeSize(); // as many units as the picture has pixels

    Picture _picture;
    bool _keepAspect = false; // as large as fits inside
    bool _mirrored = false;   // left and right swapped
    /// Widths of the picture's border, in pixels of the picture. The border keeps its width when the picture is
    /// stretched.
    Padding _frame;
    float _frameScale = 1;   // units for one pixel of the frame
    bool _frameOnly = false; // the middle stays empty
    bool _tiled = false;     // repeated in its own size
    Filling _filling = Filling::ToRight;
    float _fillFrom = 90; // where a circle begins: 0 right, 90 top
    bool _clockwise = true;

    void Draw(Painter& painter) override;
    Point NaturalSize(float width = 0) const override;

private:
    void Put(Painter& painter, Rectangle area, const Texture& texture, Rectangle part) const;
    void DrawFrame(Painter& painter, const Rectangle& area, const Texture& texture) const;
    void DrawTiles(Painter& painter, const Rectangle& area, const Texture& texture) const;
    void DrawSector(Painter& painter, const Rectangle& area, const Texture& texture) const;
    float _fill = 1;
    Texture _texture;
    Picture _instead;

    DESCRIBE(Image, Graphic, _picture, _keepAspect, _mirrored, _frame, _frameScale, _frameOnly, _tiled, _filling,
             _fillFrom, _clockwise, _fill, SetPicture, SetFill, UseNativeSize)
};

}
