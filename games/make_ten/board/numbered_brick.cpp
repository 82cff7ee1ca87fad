#include "games/make_ten/board/numbered_brick.h"
#include "engine/motion/animation.h"
#include "engine/motion/tween.h"
#include "engine/text/text.h"
#include "engine/ui/image.h"

namespace make_ten {

COMPONENT(NumberedBrick);

void NumberedBrick::SetNumber(int value)
{
    number = value;
    SetColorIndex(value - 1);
}

void NumberedBrick::SetColorIndex(int value)
{
    colorIndex = value;
    Wear(ThemeController::Instance()->CurrentTheme());
}

void NumberedBrick::Wear(const ThemePreset& theme)
{
    const bool isWritten = theme.label.labelType == LabelType::Text;
    label->SetShown(isWritten);
    label->SetNumber(number);
    label->SetTint(AtNearest(theme.labelColors, colorIndex));
    labelImage->SetShown(!isWritten);
    if (!isWritten)
        labelImage->SetPicture(AtNearest(theme.label.collection, number - 1));
    _face->SetTint(AtNearest(theme.spriteColors, colorIndex));
}

void NumberedBrick::HideNumber()
{
    label->Hide();
    labelImage->Hide();
}

Routine NumberedBrick::Walk(std::vector<Point> route)
{
    HideNumber();
    for (const Point place : route)
        co_await Tween::MoveAnchored(Owner(), place, moveDuration).Ease(Ease::Linear);
    Destroy();
}

void NumberedBrick::Merge() { Get<Animation>()->PlayClip("Merge"); }

void NumberedBrick::Vanish()
{
    Get<Animation>()->PlayClip("Destroy");
    Owner().DestroyAfter(0.25f);
}

}
