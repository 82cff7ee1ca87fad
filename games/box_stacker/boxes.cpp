#include "games/box_stacker/boxes.h"
#include "engine/ui/input.h"
#include <cmath>

namespace BoxStacker {

COMPONENT(Platform);
COMPONENT(Box);
COMPONENT(BoxSpawner);

void Box::OnEnable()
{
    collidedState = false;
    Owner().SetTag("Box");
}

void Box::HearCollision(const Contact& contact)
{
    if (!contact._object || std::exchange(collidedState, true))
        return;
    Game().soundController->BoxCollide();
    const Box* below = contact._object->Get<Box>();
    platform = below ? below->platform.Get() : contact._object->Get<Platform>();
    if (below && platform)
        Game().IncrementScore(platform->getIndex());
    Burst(below ? "Sparkle" : "Dust", Owner(), 1.3f);
    Game().UpdateHighestPoint(Owner().Position()._y);
}

void Box::HearTriggerEnter(const Contact& contact)
{
    if (contact._tag == Name("Scanner"))
        return;
    Owner().SetTag("OutOfBounds");
    Game().GameOver();
}

void BoxSpawner::OnFrame()
{
    const float fromMiddlePier = std::abs(Owner().Position()._x);
    if (!gameController->TapAt(fromMiddlePier < 0.5f))
        Slide();
    if (Input::AnythingWentDown() && !waiting && !Input::IsOverUi() && Time::Scale > 0)
        Start(Drop());
}

void BoxSpawner::Slide()
{
    constexpr float Speed = 5;
    const float maxWidth = cam->FromPart({1, 1, 0})._x - box->Size()._x / 2;
    const float edge = movingRight ? maxWidth : -maxWidth;
    Point3 place = Owner().Position();
    place._x = Towards(place._x, edge, Speed * Time::Frame());
    Owner().SetPosition(place);
    if (place._x == edge)
        movingRight = !movingRight;
}

Routine BoxSpawner::Drop()
{
    Object& dropped = gameController->GetBoxObject();
    dropped.SetWorldPosition(Owner().WorldPosition());
    dropped.SetAngle(0);
    dropped.Show();
    gameController->soundController->BoxSpawn();
    SetWaiting(true);
    co_await Seconds(1);
    SetWaiting(false);
    movingRight = Random::Chance(0.5f);
}

void BoxSpawner::SetWaiting(bool isWaiting)
{
    waiting = isWaiting;
    box->SetShown(!waiting);
}

}
