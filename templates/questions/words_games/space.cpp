#include "templates/questions/words_games/space.h"
#include "engine/physics/collider.h"
#include "engine/scene/random.h"
#include "engine/scene/tried.h"
#include "templates/questions/words_games/view_fitting.h"

namespace words_games {

COMPONENT(PlanetBehavior);
COMPONENT(BulletController);
COMPONENT(SpaceshipController);
COMPONENT(SpaceGameBehavior);

void PlanetBehavior::OnMovementUpdate(WordCarrierState state)
{
    const Point3 place = Owner().Position();
    const bool rises = (place._x > 0) == (state == WordCarrierState::MOVING_RIGHT);
    Owner().SetPosition(place + Point3{0, (rises ? 1 : -1) * _curveSteepness * Time::Frame(), 0});
}

void PlanetBehavior::OnWrongHit()
{
    Shake();
    Get<Collider>()->SwitchOn(false);
    After(3, [this] { Get<Collider>()->SwitchOn(true); });
}

void BulletController::OnFrame()
{
    Owner().SetPosition(Owner().Position() + Point3{0, _speed * Time::Frame(), 0});
    if (Owner().Position()._y > _range)
        Destroy();
}

// ---- the game ----

void SpaceGameBehavior::Init(GameActivity& activity, const WordsGameInput& input, GameControlsUI& panel)
{
    WordsGameBehavior::Init(activity, input, panel);
    _trajectoriesContainer->Show();
    if (CarriersRows() == 3)
        return;
    _planetsTrajectories.at(_planetsTrajectories.size() - 1)->Hide();
    _planetsContainer->SetPosition({0, 4, 0});
    _trajectoriesContainer->SetPosition({0, 4, 0});
}

void SpaceGameBehavior::GameLoop()
{
    constexpr double _commetsLifeTime = 7;
    WrapDrifters(_movingRocks);
    if (!_commets || Time::Now() - _lastCommetsShootTime <= _commetsLifeTime)
        return;
    _lastCommetsShootTime = Time::Now();
    const Point half = HalfOfView();
    const float y = half._y - 5, x = y * half._x / half._y - 5;
    _commets->SetPosition({Random::Number(-x, x), Random::Number(-y, y), 0});
    _commets->Hide(); // its flight begins anew
    _commets->Show();
}

void SpaceGameBehavior::OnWordHit(WordCarrier& carrier)
{
    if (!carrier.IsCorrect()) {
        Count(false);
        return carrier.OnWrongHit();
    }
    Start(BlowUp(carrier.Owner().WorldPosition()));
    carrier.OnCorrectHit({});
}

Routine SpaceGameBehavior::BlowUp(Point3 place)
{
    ++_silencers;
    co_await Tried(Explode(_explosionEffect, place, _explosionAudio));
    --_silencers;
}

}
