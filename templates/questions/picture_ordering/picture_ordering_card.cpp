#include "templates/questions/picture_ordering/picture_ordering_card.h"
#include "content/dragging/drag_handler.h"
#include "content/themes/theme_color_target.h"
#include "engine/text/text.h"

namespace picture_ordering {

COMPONENT(PictureOrderingCard);

void PictureOrderingCard::Init(int index, Colour colour)
{
    _cardColor = colour;
    _cardNumberTxt->SetText(std::to_string(index + 1));
    Paint(colour);
    Get<ThemeColorTarget>()->AddIndexToObjectId(index + 1);
}

void PictureOrderingCard::Take(DragHandler& picture)
{
    picture.Owner().SetParent(&DropTarget(), Keep::Local);
    picture.Owner().SetPosition({0, 0, 0});
    picture.Owner().SetScale({1, 1, 1});
    _dropTarget->_takesTouches = false;
}

bool PictureOrderingCard::Verify(bool showMarks)
{
    if (!showMarks)
        return IsCorrect();
    if (!_tickImage->IsShown())
        _cardColor = _cardNumberTxt->Tint(); // a theme may have changed it
    Graphic& mark = IsCorrect() ? *_tickImage : *_crossImage;
    mark.Show();
    Paint(mark.Tint());
    return IsCorrect();
}

void PictureOrderingCard::Reset()
{
    _tickImage->Hide();
    _crossImage->Hide();
    Paint(_cardColor);
    _dropTarget->_takesTouches = true;
    if (IsFilled())
        DropTarget().Child(0).Get<DragHandler>()->GlideBack();
}

void PictureOrderingCard::Shake() { Tween::ShakeTurn(Owner(), 14, 0.5f, 5); }

bool PictureOrderingCard::IsFilled() const { return DropTarget().ChildCount() > 0; }
bool PictureOrderingCard::IsCorrect() const { return IsFilled() && DropTarget().Child(0).NameText() == ImageKey; }
Object& PictureOrderingCard::DropTarget() const { return _dropTarget->Owner(); }

void PictureOrderingCard::Paint(Colour colour)
{
    _cardNumberTxt->SetTint(colour);
    _bgShadow->SetTint(colour);
}

}
