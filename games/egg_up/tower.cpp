#include "games/egg_up/tower.h"
#include "engine/ui/input.h"
#include "games/egg_up/game_manager.h"
#include <utility>

namespace Egg_up {

COMPONENT(Platform);
COMPONENT(LevelGenerator);
COMPONENT(RotateLevel);

void Platform::SetDiamond(bool hasDiamond, bool canHaveBouncePad)
{
    diamond = hasDiamond;
    hasBouncePad = !diamond && canHaveBouncePad && Random::Whole(0, bouncePadChance) == 0;
    diamondHolder->SetShown(diamond);
    bouncePad->SetShown(hasBouncePad);
    if (hasBouncePad)
        circleImage->SetColour({1, 0, 0, 1});
}

void Platform::Bounce(Point3 position, Material* material)
{
    bounceAnim->SetTrigger("Bounce");
    circle->SetTrigger("Play");
    if (hasBouncePad)
        AudioController::Current().PlayPowerUp();
    shellParticles->Owner().SetWorldPosition(position);
    shellParticles->Play();
    if (std::exchange(diamond, false))
        PickupDiamond();
    SetMaterials(material);
}

void Platform::PickupDiamond()
{
    AudioController::Current().PlayCoinCollected();
    diamondHolder->Hide();
    diamondParticles->Play();
    Owner().GetAbove<GameManager>()->AddDiamonds(1);
}

void Platform::SetMaterials(Material* material)
{
    for (const Ref<Solid>& renderer : renderers)
        renderer->SetMaterial(material);
}

void LevelGenerator::MakeLevel(int size)
{
    float height = startHeight, angle = float(startRotation);
    bool hasDiamond = false;
    for (int i = 0; i < size; ++i) {
        hasDiamond = i > 0 && !hasDiamond && Random::Whole(0, diamondChance) == 0;
        Object& made = CopyTo(i == 0 ? *first : *platform, parent.Get(), {0, height, 0}, TurnAround({0, 1, 0}, angle));
        made.Get<Platform>()->SetDiamond(hasDiamond, i > 0 && i < size - 3);
        angle += NextTurn(i == 0);
        height += yOffset;
    }
    finishLine->SetParent(parent.Get(), Keep::Local);
    finishLine->SetPosition({0, height, 0});
    pole->SetScale({pole->Scale()._x, height, pole->Scale()._z});
}

float LevelGenerator::TurnToLeafAbove(float height)
{
    for (const Platform& leaf : All<Platform>())
        if (leaf.Owner().WorldPosition()._y > height)
            return ShortestTurn(0, leaf.Owner().WorldRotation().Angles()._y);
    return 0;
}

float LevelGenerator::NextTurn(bool isFirst) const
{
    const int degrees = Random::Whole(isFirst ? (rotationMin + rotationMax) / 2 : rotationMin, rotationMax);
    return float(Random::Chance(0.5f) ? -degrees : degrees);
}

void RotateLevel::OnFrame()
{
    const PointerState& finger = Input::Pointer();
    if (finger._wentDown) {
        _isHeld = !Input::IsOverUi();
        _startX = finger._position._x;
        _startRotation = Owner().Rotation();
    }
    if (_isHeld && finger._isDown && Time::Scale > 0)
        Owner().SetRotation(TurnAround({0, 1, 0}, (_startX - finger._position._x) * sensitivity) * _startRotation);
}

}
