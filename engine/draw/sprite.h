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
    void SetOffset(Point offset); // moves the picture within its area; 1 is a whole picture
    Point Repeat() const { return _repeat; }
    void SetRepeat(Point repeat);

protected:
    Picture _picture;
    Point _size;
    Point _pivot{0.5f, 0.5f}; // the point of the picture that lies on the object's position, in fractions
    bool _mirrored = false, _upsideDown = false;
    Point _repeat{1, 1}; // how often the picture is shown side by side, and above each other
    Point _offset;
    float _frame = 0; // > 0: this many pixels along the edges keep their size when it is stretched

private:
    Texture _texture;
    DESCRIBE(Sprite, Graphic, _picture, _size, _pivot, _mirrored, _upsideDown, _repeat, _offset, _frame, SetPicture)
};

}
