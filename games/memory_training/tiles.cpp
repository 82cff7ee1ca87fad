#include "games/memory_training/tiles.h"
#include "engine/motion/tween.h"
#include "engine/ui/image.h"
#include "games/memory_training/memory_game_manager.h"
#include <utility>

namespace MemoryTrainingGame {

COMPONENT(ChangePic);
COMPONENT(SetUp);

void ChangePic::Wear(Picture picture, Colour colour)
{
    Image& face = *Find<Image>("Face");
    face.SetPicture(picture);
    face.SetTint(colour);
}

void ChangePic::Open()
{
    _isOpen = true;
    Wear(Manager().openedSprite, Manager().openedSpriteColor);
}

void ChangePic::Close()
{
    _isOpen = false;
    Wear(Manager().defaultSprite, Manager().defaultSpriteColor);
}

void ChangePic::MarkWrong() { Wear(Manager().defaultSprite, Manager().wrongSelectionColor); }

Routine ChangePic::Pop()
{
    Object& face = *Find("Face"); // the tile itself keeps its size for the finger
    Tween::StopAll(face);
    face.SetScale(1);
    co_await Tween::ScaleTo(face, 0.5f, 0.1f).Ease(Ease::Linear).ThereAndBack();
}

Routine ChangePic::Flash()
{
    Open();
    Start(Pop());
    co_await Seconds(Manager().changePicAfter);
    Close();
    co_await Pop();
}

Routine ChangePic::Reveal()
{
    co_await Pop();
    Open();
    isHit = true;
}

void ChangePic::HearDown(const PointerEvent&) { Owner().GetAbove<SetUp>()->Tapped.Raise(*this); }

void SetUp::Reset(int side)
{
    for (const Ref<ChangePic>& tile : std::exchange(tempObject, {}))
        tile->Destroy();
    Grow(side);
}

void SetUp::Grow(int side)
{
    while (int(tempObject.size()) < side * side)
        tempObject.push_back(Copy(*pics, &Owner()).Get<ChangePic>());
    const float step = (Manager().gridEdgeSize + Manager().space) / float(side), middle = float(side - 1) / 2;
    for (int i = 0; i < side * side; ++i) {
        Object& tile = tempObject[size_t(i)]->Owner();
        tile.SetSize(Point{1, 1} * (step - Manager().space));
        tile.SetAnchored(Point{float(i % side) - middle, middle - float(i / side)} * step);
    }
}

Routine SetUp::Slide(float seconds)
{
    const Point home = Owner().Anchored();
    co_await Tween::MoveAnchored(Owner(), {_leavesTo, home._y}, seconds / 2).Ease(Ease::Linear);
    Owner().SetAnchored({_comesFrom, home._y});
    co_await Tween::MoveAnchored(Owner(), home, seconds / 2).Ease(Ease::Linear);
}

}
