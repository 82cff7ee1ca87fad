#include "activities/page/numbers/ball_dispenser.h"
#include "activities/page/common/effects/jolts.h"
#include "activities/page/common/shell/page_sounds.h"
#include "activities/page/numbers/count_template.h"
#include "core/extensions/collections.h"
#include "engine/motion/tween.h"
#include "engine/scene/tried.h"
#include "engine/text/text.h"
#include "engine/ui/button.h"
#include <cmath>

namespace numbers {

COMPONENT(ColorsNumbers);
COMPONENT(Game8);

void Game8::OnStart() { Shuffle(balls); }

void Game8::OnClick()
{
    if (PressButton->IsUsable() && currentBallIndex < Ballpositions.size())
        Start(Release(currentBallIndex++));
}

Routine Game8::Release(size_t place)
{
    if (place + 1 == Ballpositions.size())
        Owner().GetAbove<CountTemplate>()->Solved();
    const Ref<Object> ball = &Copy(*InTurn(balls, place), parent.Get());
    ball->SetWorldPosition(initPos->WorldPosition());
    ball->Show();
    PressButton->SetUsable(false);
    mainImageNum->SetNumber(int(place) + 1);
    if (const ColorsNumbers* look = ball->Get<ColorsNumbers>())
        mainImageNum->SetTint(look->_colour);
    Pulse(mainImageNum->Owner(), 1.2f, 0.2f, 1);
    Tween::ScaleY(*mixer, 1.1f, 0.1f).Ease(Ease::SineOut).ThereAndBack();
    mixer->Get<Speaker>()->Play();

    co_await Tried(Roll(ball));
    co_await Tween::MoveToWorld(*ball, Ballpositions.at(place)->WorldPosition(), 1);
    Tween::StopAll(*ball);
    ball->SetRotation({});
    CreateNumber(*ball, place);
    if (place + 1 == Ballpositions.size())
        Owner().GetAbove<CountTemplate>()->OnAllFinish();
    else
        PressButton->SetUsable(true);
}

/// The ball gathers speed, and spins the other way after each bend.
Routine Game8::Roll(Ref<Object> ball)
{
    constexpr float Time = 5, Bends[] = {0.3f, 0.55f, 0.9f, 1};
    std::vector<Point3> slide;
    for (const Ref<Object>& point : positions)
        slide.push_back(point->WorldPosition());
    Tween::MoveAlong(*ball, std::move(slide), Time).InWorld().Ease(Ease::QuadIn);

    Tween spin;
    float turn = 360, rolled = 0;
    for (const float bend : Bends) {
        spin.Stop();
        spin = Tween::TurnBy(*ball, turn, 2).Repeat(10);
        const float until = Time * std::sqrt(bend);
        co_await Seconds(until - rolled);
        rolled = until;
        turn = -turn;
    }
}

void Game8::CreateNumber(Object& ball, size_t place)
{
    if (const ColorsNumbers* look = ball.Get<ColorsNumbers>()) {
        look->_number->SetNumber(int(place) + 1);
        look->_number->SetOpacity(0);
        Tween::FadeTo(look->_number->Owner(), 1, 0.5f).Ease(Ease::SineIn);
    }
    ball.Get<Speaker>()->PlayClip(ballReach);
    After(0.8f, [this, place] { Get<Speaker>()->PlayClip(PageSounds::From(NumbersVOs, place)); });
}

}
