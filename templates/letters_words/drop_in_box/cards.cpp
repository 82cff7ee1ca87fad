#include "templates/letters_words/drop_in_box/cards.h"
#include "engine/draw/shape.h"
#include "engine/motion/tween.h"
#include "engine/text/text.h"

namespace drop_in_box {

COMPONENT(ContainerHandlerDropInBox);
COMPONENT(CardForDropInBox);

void ContainerHandlerDropInBox::Populate(std::string_view label, Colour colour)
{
    _currentText->SetText(label);
    _front->SetColour(colour);
}

void CardForDropInBox::Populate(std::string_view word) { _currentText->SetText(word); }

void CardForDropInBox::FallInto(const Object& box)
{
    constexpr float Time = 0.25f;
    Tween::MoveToWorld(Owner(), box.WorldPosition(), Time);
    Tween::ScaleTo(Owner(), 0, Time).Then([this] { Hide(); });
}

}
