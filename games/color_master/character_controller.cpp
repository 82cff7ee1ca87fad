#include "games/color_master/character_controller.h"
#include "engine/draw/solid.h"
#include "engine/motion/animator.h"
#include "engine/motion/tween.h"
#include "engine/scene/needed.h"
#include "games/color_master/first_run.h"
#include "games/color_master/game_behaviour.h"
#include "games/color_master/track_manager.h"
#include "games/host/sound/mini_game_audio_manager.h"
#include "games/kit/named.h"

namespace color_master {

COMPONENT(CharacterController);

using GameKit::IsNamed;

void CharacterController::StartRunning()
{
    _isRunning = true;
    _animator->Show(); // hidden until now, because the splash screen would cover part of the runner
    _animator->SetBool("Run", true);
}

void CharacterController::Steer(int side)
{
    _side = side;
    _firstRun->LetGo();
}

void CharacterController::LetGo() { Steer(_firstRun->HeldSide()); }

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
    place._x = Clamp(place._x + _firstRun->Correct(float(_side) * _moveSpeed * Time::Frame()), -_xPos, _xPos);
    Owner().SetPosition(place);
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

/// Follows the runner at a constant height and distance.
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
