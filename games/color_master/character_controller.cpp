#include "games/color_master/character_controller.h"
#include "engine/draw/solid.h"
#include "engine/motion/animator.h"
#include "engine/motion/tween.h"
#include "engine/scene/needed.h"
#include "games/color_master/game_behaviour.h"
#include "games/color_master/track_manager.h"
#include "games/host/sound/mini_game_audio_manager.h"
#include "games/kit/named.h"
#include <cmath>

namespace color_master {

COMPONENT(CharacterController);

using GameKit::IsNamed;

void CharacterController::StartRunning()
{
    _isRunning = true;
    _animator->Show(); // the splash would cover it
    _animator->SetBool("Run", true);
}

void CharacterController::Steer(int side)
{
    _side = side;
    _restsUntil = 0;
}

void CharacterController::GameOverParams()
{
    _isRunning = false;
    _animator->SetBool("Death", true);
}

void CharacterController::OnFrame()
{
    constexpr float Acceleration = 0.1f;
    if (!_isRunning)
        return;
    _forwardSpeed += Acceleration * Time::Frame();
    Point3 place = Owner().Position() + Point3{0, 0, _forwardSpeed * Time::Frame()};
    place._x = Clamp(place._x + Sidestep(), -_xPos, _xPos);
    Owner().SetPosition(place);
    ShowFirstHelp();
}

/// A child lets go later than the hand does: it mustn't run past the right wall by that.
float CharacterController::Sidestep()
{
    constexpr float UntilLetGo = 0.6f;
    const float step = float(_side) * _moveSpeed * Time::Frame();
    const std::optional<float> way = WayWithHelp();
    if (Time::Now() < _restsUntil)
        return 0;
    if (!way || step * *way <= 0 || std::abs(step) < std::abs(*way))
        return step;
    _restsUntil = Time::Now() + UntilLetGo;
    return *way;
}

/// To the right wall, in the first run of all, until there are barrels in the way.
std::optional<float> CharacterController::WayWithHelp() const
{
    if (GameStore::GetInt(ColorMasterGameBehaviour::HighScore) > 0 || _activeTrackManager->Find("Barrel"))
        return {};
    return _activeTrackManager->_gate->WorldPosition()._x - Owner().Position()._x;
}

/// It holds the arrow that leads there.
void CharacterController::ShowFirstHelp() const
{
    constexpr float BesideTheWall = 0.4f;
    const float way = WayWithHelp().value_or(0);
    _firstHelp->SetShown(std::abs(way) > BesideTheWall);
    _firstHelp->SetWorldPosition(_arrows->Find(way < 0 ? "Left" : "Right")->WorldPosition());
}

void CharacterController::Enter(TrackManager& piece)
{
    _activeTrackManager = &piece;
    _paint = piece.ColorChanger();
    _sign->SetPicture(_paint._sign);
    for (Solid* part : Owner().GetAllBelow<Solid>(Hidden::Too))
        if (part->Owner().Tag() == "Painted")
            part->SetColour(_paint._colour);
    Tween::Punch(_animator->Owner(), 0.25f);
}

void CharacterController::HearTriggerEnter(const Contact& contact)
{
    if (!_isRunning || !contact._object)
        return;
    TrackManager* piece = contact._object->GetAbove<TrackManager>();
    if (contact._name == "Gate") {
        piece->BurstGate();
        ColorMasterGameBehaviour::instance().Earn(10, 5);
        GameAudio().PlaySecondarySFXSound(_soundGate);
    } else if (IsNamed(contact, "Track") && piece != _activeTrackManager.Get()) {
        Enter(*piece);
        piece->BringRearToFront();
    } else if (IsNamed(contact, "Wall") || IsNamed(contact, "Barrel")) {
        GameOverParams();
        Burst("Stars", Owner(), 2);
        ColorMasterGameBehaviour::instance().GameOver();
        GameAudio().PlaySecondarySFXSound(_soundBump);
    }
}

/// Keeps its height and its distance behind the runner.
class CameraFollow final : public Component {
    void OnStart() override { _behind = Owner().Position()._z - _target->Position()._z; }
    void OnLateFrame() override
    {
        Owner().SetPosition({_target->Position()._x, Owner().Position()._y, _target->Position()._z + _behind});
    }

    Needed<Object> _target;
    float _behind = 0;

    DESCRIBE(CameraFollow, Component, _target)
};
COMPONENT(CameraFollow);

}
