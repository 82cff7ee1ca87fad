#include "activities/page/common/effects/bubble_effect.h"
#include "engine/motion/tween.h"

COMPONENT(BubbleEffect);

void BubbleEffect::OnFrame()
{
    if (currentTimer > nextTimer)
        ResetTimer();
    currentTimer += Time::Frame();
}

void BubbleEffect::ResetTimer()
{
    MakeBubble();
    nextTimer = Random::Number(0.8f, 4);
    currentTimer = 0;
}

void BubbleEffect::MakeBubble()
{
    if (!bubble || !gameCanvasRectTransfrom)
        return;
    const Point canvas = gameCanvasRectTransfrom->Size();
    const float scale = gameCanvasRectTransfrom->WorldScale()._x;
    Object& made = Copy(*bubble, parentObj.Get());
    made.SetWorldPosition({Random::Number(250, canvas._x - 100) * scale, -55, 0});
    made.SetScale(Random::Number(0.5f, 1));

    const float seconds = float(Random::Whole(8, 15));
    Tween::MoveAnchored(made, {made.Anchored()._x, Random::Number(0.2f, 0.5f) * canvas._y}, seconds).Ease(Ease::SineIn);
    Tween::FadeTo(made, 0.2f, seconds - 2).Then([&made] {
        Tween::ScaleTo(made, 1.3f, 0.1f).Ease(Ease::SineOut).Then([&made] { made.Destroy(); });
    });
}
