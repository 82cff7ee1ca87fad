#include "activities/page/common/effects/on_drag_success_effect.h"
#include "core/extensions/collections.h"
#include "engine/motion/tween.h"

COMPONENT(OnDragSuccessEffect);

namespace {
constexpr float Life = 3, Fading = 1; // seconds
constexpr float Opacity = 0.9f;
}

void OnDragSuccessEffect::OnSuccessDrag(Point3 pos)
{
    const int times = isExplosionEffect ? 2 : 1;
    for (int made = 0; made < Random::Whole(times * min, times * max); ++made)
        if (isExplosionEffect)
            Explode(MakePiece(pos + Random::InBall(float(Range) / 10).Flat()));
        else
            Twinkle(MakePiece(pos + Random::InBall(float(Range)).Flat()));
}

Object& OnDragSuccessEffect::MakePiece(Point3 place)
{
    Object& piece = Copy(*GetRandom(images), &Owner());
    piece.SetWorldPosition(place);
    piece.SetScale(0);
    Tween::FadeTo(piece, 0, Fading).Delay(Life - Fading);
    piece.DestroyAfter(Life);
    return piece;
}

void OnDragSuccessEffect::Twinkle(Object& piece) const
{
    Tween::ScaleTo(piece, Random::Number(0.2f, 0.6f), Random::Number(0.5f, 2))
        .Ease(Ease::BackOut)
        .Delay(Random::Number(0, 1));
    Tween::TurnBy(piece, 360, 1).Repeat();
    Tween::FadeTo(piece, Opacity, Random::Number(0.4f, 1));
}

/// Nothing is in a piece's way, so its flight is computed, not simulated: one push, then twice the usual gravity.
void OnDragSuccessEffect::Explode(Object& piece) const
{
    constexpr float Gravity = 2 * 9.81f;
    const Point push = Random::InBall().Flat() * (Owner().WorldScale()._y * float(Range) * 60);
    const auto fly = [piece = Ref<Object>(&piece), from = piece.WorldPosition(),
                      speed = push * Time::PhysicsStep](float time) {
        if (piece)
            piece->SetWorldPosition(from + speed * time - Point3{0, Gravity * time * time / 2, 0});
    };
    Tween::Value(*this, 0, Life, Life, fly).Ease(Ease::Linear);
    Tween::FadeTo(piece, Opacity, Random::Number(0.4f, 1)).Ease(Ease::CubicOut);
    Tween::ScaleTo(piece, Random::Number(0.1f, 1), Random::Number(0.5f, 1))
        .Ease(Ease::CubicOut)
        .Delay(Random::Number(0, 0.2f));
    Tween::TurnBy(piece, float(Random::Whole(0, 360)), Life);
}
