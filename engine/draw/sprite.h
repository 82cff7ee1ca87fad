#pragma once
#include "graphic.h"

namespace engine {

/// A picture in the world: 100 pixels are one unit unless it says its size. Seen from both sides.
class Sprite : public Graphic {
public:
    void Draw(Painter& painter) override;
    Point NaturalSize(float width = 0) const override;

    void SetPicture(Picture picture);
    void SetTexture(const Texture& texture); // one that isn't packed
    Texture GetTexture() const { return _texture ? _texture : Texture::Of(_picture); }
    Picture GetPicture() const { return _picture; }

    Point Size() const;       // in own units, before the object's scale
    Rectangle Bounds() const; // seen from the object
    void SetSize(Point size); // {0, 0}: as the picture is
    void SetMirrored(bool x, bool y = false);
    bool IsMirrored() const { return _mirrored; }
    void SetOffset(Point offset); // the picture moves within its area: parts of a picture, 1 is once around
    Point Repeat() const { return _repeat; }
    void SetRepeat(Point repeat);

protected:
    Picture _picture;
    Point _size;
    Point _pivot{0.5f, 0.5f}; // the part of the picture that lies on the object's place
    bool _mirrored = false, _upsideDown = false;
    Point _repeat{1, 1}; // how often the picture stands side by side, and above itself
    Point _offset;
    float _frame = 0; // > 0: this many pixels along the edges keep their size when it is stretched

private:
    Texture _texture;
    DESCRIBE(Sprite, Graphic, _picture, _size, _pivot, _mirrored, _upsideDown, _repeat, _offset, _frame, SetPicture)
};

}
