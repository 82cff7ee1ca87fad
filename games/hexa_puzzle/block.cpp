#include "games/hexa_puzzle/block.h"
#include "engine/motion/tween.h"
#include "games/hexa_puzzle/profile.h"
#include "games/hexa_puzzle/themes.h"
#include "games/kit/meters.h"
#include <utility>

namespace hexa_puzzle {

COMPONENT(Bomb);
COMPONENT(Block);

void Bomb::SetCounter(int counter) { txtCounter->SetNumber(remainingCounter = counter); }

void Bomb::CountDown()
{
    --remainingCounter;
    Tween::ScaleTo(txtCounter->Owner(), 0, 0.15f).Ease(Ease::CubicIn).Then([this] {
        txtCounter->SetNumber(std::max(remainingCounter, 0));
        Burst(remainingCounter > 0 ? "Puff" : "Stars", Owner(), remainingCounter > 0 ? 0.5f : 2);
        Tween::ScaleTo(txtCounter->Owner(), 1, 0.15f).Ease(Ease::CubicIn);
    });
}

void Block::PlaceBlock(std::string_view spriteTag)
{
    assignedSpriteTag = spriteTag;
    Reset();
}

void Block::Preview(std::string_view spriteTag)
{
    blockImage->SetPicture(ThemePicture(spriteTag));
    blockImage->SetOpacity(isAvailable() ? 0.55f : 1);
    blockImage->Show();
}

void Block::Reset()
{
    blockImage->SetPicture(ThemePicture(assignedSpriteTag));
    blockImage->SetOpacity(1);
    blockImage->SetShown(assignedSpriteTag != defaultSpriteTag);
}

void Block::Clear(float delay)
{
    if (isAvailable()) // cleared already by a line that crosses this one
        return;
    Start(Vanish(&Copy(blockImage->Owner(), &Owner()), std::exchange(thisBomb, nullptr), delay));
    PlaceBlock(defaultSpriteTag);
}

Routine Block::Vanish(Ref<Object> leaving, Ref<Bomb> bomb, float delay)
{
    co_await Seconds(delay);
    UIFeedback::Vibrate(bomb ? UIFeedback::Heavy : UIFeedback::Light);
    Burst("Sparkle", *leaving, 0.7f);
    if (bomb)
        Tween::ScaleTo(bomb->Owner(), 0, 0.25f).Then([bomb] { bomb->Destroy(); });
    Tween::TurnBy(*leaving, 90, 0.2f).Ease(Ease::CubicIn);
    Tween::FadeTo(*leaving, 0.5f, 0.3f).Ease(Ease::CubicIn);
    co_await Tween::ScaleTo(*leaving, 0, 0.35f).Ease(Ease::CubicIn);
    leaving->Destroy();
}

}
