#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"

namespace engine {
class Graphic;
class Text;
}
class DragHandler;

namespace picture_ordering {

/// A numbered place for one picture. The picture is the right one if the name of its object equals ImageKey.
class PictureOrderingCard final : public Component {
public:
    void Init(int index, Colour colour);
    void Take(DragHandler& picture);
    bool Verify(bool showMarks);
    void Reset(); // removes the picture from the card
    void Shake();

    bool IsFilled() const;
    bool IsCorrect() const;
    Object& DropTarget() const;

    std::string ImageKey; // the key of the picture that belongs here

private:
    void Paint(Colour colour);

    Needed<Graphic> _dropTarget; // its only child object is the picture
    Needed<Text> _cardNumberTxt;
    Needed<Graphic> _bgShadow;
    Ref<Graphic> _crossImage, _tickImage;
    Colour _cardColor;

    DESCRIBE(PictureOrderingCard, Component, _dropTarget, _cardNumberTxt, _bgShadow, _crossImage, _tickImage)
};

}
