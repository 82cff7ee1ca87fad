#include "activities/page/me/small_behaviours.h"
#include "activities/page/me/drag_tooth.h"
#include "engine/motion/tween.h"
#include "engine/scene/random.h"
#include "engine/scene/screen.h"
#include <algorithm>
#include <cmath>
#include <numbers>

namespace me {

COMPONENT(MoveCurved);
COMPONENT(EyeballLook);
COMPONENT(CheckCollision);
COMPONENT(uitrail);

void MoveCurved::StartMoving()
{
    constexpr float MAX_HEIGHT = 200, Time = 3;
    const float far = Random::Number(1, 2) * (Random::Chance(0.5f) ? 1 : -1);
    const float toX = Random::Number(Screen::Width(), far * Screen::Width());
    const auto fly = [this, from = Owner().WorldPosition(), toX](float part) {
        const float height = std::sin(std::numbers::pi_v<float> * part) * MAX_HEIGHT;
        Owner().SetWorldPosition({Lerp(from._x, toX, part), from._y + height, 0});
    };
    Tween::Value(*this, 0, 1, Time, fly).Ease(Ease::Linear);
}

void EyeballLook::OnFrame()
{
    Point3 aside;
    if (reference && reference->IsDragging()) {
        aside = (Owner().Parent()->ToLocal(reference->Owner().WorldPosition()) - center) * factor;
        aside = aside * (0.8f * std::min(1.f, limit / std::max(Length(aside), 1e-6f)));
    }
    Owner().SetPosition(Lerp(Owner().Position(), center + aside, std::min(10 * Time::Frame(), 1.f)));
}

void uitrail::OnFrame()
{
    Owner().SetWorldPosition(
        Lerp(Owner().WorldPosition(), target->WorldPosition(), std::min(speed * Time::Frame(), 1.f)));
}

}
