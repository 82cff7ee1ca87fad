#include "games/color_master/first_run.h"
#include "engine/ui/button.h"
#include "games/color_master/character_controller.h"
#include "games/color_master/game_behaviour.h"
#include "games/host/store/game_store.h"
#include <cmath>

namespace color_master {

COMPONENT(FirstRun);

std::optional<float> FirstRun::WayToGate() const
{
    const TrackManager& piece = *_runner->_activeTrackManager;
    if (GameStore::GetInt(ColorMasterGameBehaviour::HighScore) > 0 || piece.Find("Barrel"))
        return {};
    return piece._gate->WorldPosition()._x - _runner->Owner().Position()._x;
}

float FirstRun::Correct(float step)
{
    constexpr float UntilLetGo = 0.6f;
    if (Time::Now() < _restsUntil)
        return 0;
    const std::optional<float> way = WayToGate();
    if (!way || step * *way <= 0 || std::abs(step) < std::abs(*way))
        return step;
    _restsUntil = Time::Now() + UntilLetGo;
    return *way;
}

int FirstRun::HeldSide() const
{
    const auto isHeld = [this](std::string_view arrow) { return _arrows->Find(arrow)->Get<Button>()->IsPressed(); };
    return isHeld("Right") - isHeld("Left");
}

void FirstRun::OnFrame()
{
    constexpr float BesideTheWall = 0.4f;
    const float way = WayToGate().value_or(0);
    _hand->SetShown(_runner->IsRunning() && std::abs(way) > BesideTheWall);
    _hand->SetWorldPosition(_arrows->Find(way < 0 ? "Left" : "Right")->WorldPosition());
}

}
