#include "games/fisherman/shoot_hook.h"
#include "engine/draw/line.h"
#include "engine/motion/animator.h"
#include "engine/physics/collider.h"
#include "games/fisherman/game_starter.h"
#include "games/fisherman/water.h"
#include "games/host/sound/mini_game_audio_manager.h"
#include <utility>

namespace fisherman {

/// Follows the hook, and stays 20 units in front of it.
class HookPosition final : public Component {
    void OnFrame() override { Owner().SetWorldPosition({_hook->WorldPosition()._x, _hook->WorldPosition()._y, -20}); }

    Ref<Object> _hook;

    DESCRIBE(HookPosition, Component, _hook)
};

COMPONENT(HookPosition);
COMPONENT(ShootHook);

void ShootHook::BeginHold()
{
    _holdFinger = true;
    if (_state == State::OnTheRod)
        _swing->Play("Prepare");
}

void ShootHook::FingerUp()
{
    _holdFinger = false;
    if (_state == State::OnTheRod)
        Throw();
    else if (_state == State::Back) {
        _state = State::Free;
        _rope->_canGenerate = true;
        Stop(_lettingOut);
        _lettingOut = After(0.5f, [this] { _rope->_canGenerate = false; });
    }
}

void ShootHook::PoolingBack()
{
    if (_state != State::OnTheRod)
        _state = State::Back;
}

void ShootHook::Throw()
{
    constexpr float UsualFrame = 1 / 60.f; // fixed, so that a slow device throws no farther
    const float speed = 100 + 500 * Clamp(_swing->StatePasses(), 0, 1);
    _movement = _direction * speed * UsualFrame;
    _flown = 0;
    Stop(_lettingOut);
    _rope->_canGenerate = true;
    _state = State::MidAir;
    _swing->SetTrigger("Throw");
}

void ShootHook::OnPhysicsStep()
{
    if (!GameStarter::Instance().IsPlaying())
        return;
    Strain();
    if (Owner().Position()._y < WaterLine) {
        Get<Body>()->SetVelocity(Direction(Get<Body>()->Velocity()));
        const Point pull{Random::Number(-1, -0.5f), Random::Number(-1, -0.1f)};
        MoveBy(_bait->_hatchedFish ? pull * _fightForce * Time::PhysicsStep : Point{});
    }
    if (_state == State::Back)
        Reel();
    if (_state == State::MidAir)
        Fly();
    if (_state == State::OnTheRod)
        LandFish();
    else if (_holdFinger)
        _state = State::Back;
    ShowSwing();
}

void ShootHook::MoveBy(Point way)
{
    const Point3 from = Owner().Position();
    const Point3 to{Clamp(from._x + way._x, _minX, _maxX), Clamp(from._y + way._y, _minY, _maxY), 0};
    if (to != from)
        Owner().SetPosition(to);
}

void ShootHook::Strain()
{
    constexpr float FishHoldsFor = 1.5f;
    const bool isPulling = _state == State::Back && _holdFinger && _bait->_hatchedFish;
    _ropeTension = isPulling ? _ropeTension + Time::PhysicsStep : 0;
    if (_ropeTension <= FishHoldsFor)
        return;
    std::exchange(_bait->_hatchedFish, nullptr)->SwimOff();
    Burst("Puff", Owner());
    GameAudio().PlayEffect(_escapeSound);
}

void ShootHook::Reel()
{
    constexpr float NearTheRod = 2.5f;
    _rope->_canGenerate = false;
    if ((_reeled += Time::PhysicsStep) <= _backSpeed)
        return;
    if (_rope->IsShort() && Distance(Owner().WorldPosition(), _rope->Owner().WorldPosition()) <= NearTheRod)
        _state = State::OnTheRod;
    _reeled = 0;
    _rope->TakeIn();
}

void ShootHook::Fly()
{
    Get<Body>()->SetVelocity({});
    MoveBy(_movement * Time::PhysicsStep);
    _flown += Time::PhysicsStep;
    _movement += _g * _flown;
}

void ShootHook::LandFish()
{
    const Ref<FishController> fish = std::exchange(_bait->_hatchedFish, nullptr);
    if (!fish)
        return;
    fish->Land();
    Burst("Coins", Owner(), 1.5f);
    GameAudio().PlayEffect(_landSound);
    GameStarter::Instance().AddFish(*fish);
}

void ShootHook::EnterWater(const Contact& contact, float dir)
{
    WaterDetector* detector = contact._object ? contact._object->Get<WaterDetector>() : nullptr;
    if (!detector || &contact._own->Owner() != &Owner() || _state == State::UnderWater)
        return;
    if (_state != State::Back) {
        _state = State::UnderWater;
        _rope->_canGenerate = false;
    }
    // While the hook is pulled back along the surface, it touches a new segment of the water in nearly every step. To
    // avoid a splash each time, the next splash waits until the last sound has ended.
    if (GameAudio().IsPrimarySFXSoundPlaying() && _state == State::Back)
        return;
    Burst("Splash", Owner());
    GameAudio().PlayPrimarySFXSound(_blop);
    detector->BeginSplash(dir);
}

void ShootHook::ShowSwing()
{
    _swing->SetBool("Prepare", _state == State::OnTheRod);
    _swing->SetBool("Wait", _state == State::UnderWater || _state == State::Free);
    _swing->SetBool("Pool", _state == State::Back);
}

void ShootHook::OnFrame()
{
    _paleness = Lerp(_paleness, Clamp(150 - 250 * _ropeTension, 0, 1), 0.5f);
    Line& line = *_rope->Get<Line>();
    line.SetColours({1, _paleness, _paleness, 1}, {1, 1, 1, 1});
    line.SetWidth(Lerp(0.12f, 0.05f, _paleness));
}

}
