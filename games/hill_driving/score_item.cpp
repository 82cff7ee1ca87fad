#include "games/hill_driving/score_item.h"
#include "games/hill_driving/car/car_controller.h"
#include "games/hill_driving/game_2d_car_manager.h"

namespace hill_driving {

COMPONENT(ScoreItem);

void ScoreItem::HearTriggerEnter(const Contact& contact)
{
    Game2DCarManager* run = Game2DCarManager::Instance.Get();
    if (Fade || !run || !run->Started || !contact._object || !contact._object->GetAbove<CarController>())
        return;
    Fade = true;
    if (type == ScoreType::Coin)
        run->AddCoin(Score);
    else
        run->AddFuel(100);
}

void ScoreItem::OnFrame()
{
    if (!Fade)
        return;
    if (!sprite || sprite->Opacity() <= 0)
        return Destroy();
    Owner().SetPosition(Owner().Position() + Owner().Rotation() * (Up__Vector3 * (speed * Time::Frame())));
    sprite->SetTint({1, 1, 1, sprite->Opacity() - FadeSpeed * Time::Frame()});
}

}
