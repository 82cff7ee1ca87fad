#pragma once
#include "graphic.h"

namespace engine {

/// A picture in the world that can be seen from both sides. 100 pixels of the picture are one unit, unless the sprite
/// has a size of its own.
class Sprite : public Graphic {
public:
    void Draw(Painter& painter) override;
    Point NaturalSize(float width = 0) const override;

    void SetPicture(Picture picture);
    void SetTexture(const Texture& texture); // for a picture that isn't one of the app's own files
    Texture GetTexture() const { return _texture ? _texture : Texture::Of(_picture); }
    Picture GetPicture() const { return _picture; }

    Point Size() const;       // in units, before the object's scale is applied
    Rectangle Bounds() const; // in the object's own space
    void SetSize(Point size); // {0, 0}: the size of the picture
    void SetMirrored(bool x, bool y = false);
    bool IsMirrored() const { return _mirrored; }
    /// Scrolls the picture inside the sprite. {1, 0} is the picture's whole width, {0, 1} its whole height. What leaves
    /// the sprite on one side comes back on the other.
    void SetOffset(Point offset);
    Point Repeat() const { return _repeat; }
    void SetRepeat(Point repeat);

protected:
    Picture _picture;
    Point _size;
    Point _pivot{0.5f, 0.5f}; // the point of the picture that lies on the object's position, in fractions
    bool _mirrored = false, _upsideDown = false;
    Point _repeat{1, 1}; // how many copies of the picture fill the sprite: side by side, and one above the other
    Point _offset;
    /// Width of the picture's border, in pixels of the picture. The border keeps this width when the sprite is
    /// stretched. 0: the picture has no border, and all of it is stretched.
    float _frame = 0;

private:
    Texture _texture;
    DESCRIBE(Sprite, Graphic, _picture, _size, _pivot, _mirrored, _upsideDown, _repeat, _offset, _frame, SetPicture)
};

}
