#include "games/submarine_runner/player_manager.h"
#include "core/extensions/collections.h"
#include "engine/motion/tween.h"
#include "games/host/controls/common_user_controller.h"
#include "games/host/controls/mini_game_tutorial_manager.h"
#include "games/host/sound/audio_controller.h"
#include "games/kit/usual_frames.h"
#include "games/submarine_runner/level_manager.h"
#include <algorithm>

namespace submarine_runner {

COMPONENT(PlayerManager);

constexpr std::string_view Coins[] = {"Coin", "coin"};
constexpr std::string_view Obstacles[] = {"Chain", "chain", "LaserBeam", "Laser", "laser", "laserbeam", "Torpedo"};

void PlayerManager::OnCreate()
{
    _startingPos = Owner().Position();
    _paused = true;
    ChangeSkin(SaveManager::Current()._currentSkinID);
}

void PlayerManager::ChangeSkin(int id)
{
    _currentSkinID = NearestPlace(id, _subTextures.size() / 2);
    if (_status != PlayerStatus::Crashed)
        ShowLook(false);
}

void PlayerManager::ShowLook(bool isDamaged)
{
    _subRenderer->SetPicture(_subTextures.at(2 * _currentSkinID + !isDamaged));
}

void PlayerManager::EnableSubmarine()
{
    _status = PlayerStatus::Idle;
    _vulnerability = PlayerVulnerability::Enabled;
    _mayUsePowerup = true;
    SetPauseState(false);
    ShowLook(false);
    Tween::MoveTo(Owner(), Owner().Position().Flat() + Point{0.4f, 0.2f}, 0.5f).Ease(Ease::Linear);
}

void PlayerManager::SetPauseState(bool pauseState)
{
    _paused = pauseState;
    pauseState ? _bubbles->Pause() : _bubbles->Play();
}

void PlayerManager::Reset()
{
    StopAll();
    Tween::StopAll(Owner());
    _status = PlayerStatus::Idle;
    _vulnerability = PlayerVulnerability::Disabled;
    _mayUsePowerup = false;
    _paused = true;
    _speed = 0;
    ShowLook(false);
    ShowShield(false);
    _extraSpeedFront->Hide();
    _extraSpeedTail->Hide();
    _fan->Show();
    _bubbles->Clear();
    _smoke->Clear();
    Owner().SetAngle(0);
    Owner().SetPosition(_startingPos);
}

// ---- moving ----

void PlayerManager::UpdateInput(bool inputActive)
{
    if (!IsWrecked())
        _status = !inputActive && _status == PlayerStatus::MovingUp ? PlayerStatus::MovingDown : PlayerStatus::MovingUp;
}

void PlayerManager::OnFrame()
{
    if (_paused || Time::Frame() == 0)
        return;
    const bool isRising = _status == PlayerStatus::MovingUp;
    if (isRising || _status == PlayerStatus::MovingDown)
        MoveAndRotate(_dive.Steered(Owner().Position()._y, _speed, isRising, Time::Frame()));
    else if (_status == PlayerStatus::Sinking && IsTutorialDone())
        Sink();
    if (isRising && !IsTutorialDone())
        for (_learnt += UsualFrames(); _learnt >= 1; --_learnt)
            MiniGameTutorialManager::_instance->IncreaseCount();
    ReportToArrows();
}

void PlayerManager::ReportToArrows() const
{
    CommonUserController& arrows = *CommonUserController::instance();
    if (_status == PlayerStatus::MovingUp)
        arrows.MoveRight();
    else if (_status == PlayerStatus::MovingDown)
        arrows.MoveLeft();
    else
        arrows.NoMovement();
}

void PlayerManager::MoveAndRotate(float speed)
{
    _speed = speed;
    Owner().SetAngle(speed / _dive._maxVerticalSpeed * _maxRotation);
    Owner().SetPosition(Owner().Position() + Point3{0, speed * Time::Frame(), 0});
}

void PlayerManager::Sink()
{
    _fan->Hide();
    const float height = Owner().Position()._y, overBed = height - _dive.Bed();
    if (overBed < 0.25f)
        _smoke->Play();
    if (overBed > 0.1f)
        return MoveAndRotate(_dive.Sinking(height, _speed, Time::Frame()));
    _status = PlayerStatus::Crashed;
    Owner().GetAbove<LevelManager>()->StopLevel();
    After(2, "DisableSmoke");
}

Routine PlayerManager::ReviveProcess()
{
    ShowLook(false);
    _reviveParticle->Play();
    _speed = 0;
    Owner().SetAngle(0);
    const float height = Owner().Position()._y;
    co_await Tween::MoveY(Owner(), height + std::abs(height - _dive._maxDepth), 0.5f).Ease(Ease::Linear);
    _status = PlayerStatus::Idle;
    _vulnerability = PlayerVulnerability::Enabled;
    SetPauseState(false);
    co_await Seconds(0.5f);
    _mayUsePowerup = true;
    _reviveParticle->Clear();
}

// ---- meeting things ----

void PlayerManager::HearTriggerEnter(const Contact& contact)
{
    if (!contact._object || !contact._other || !contact._other->IsOn())
        return;
    Object& other = *contact._object;
    if (std::ranges::count(Coins, other.NameText())) {
        Owner().GetAbove<LevelManager>()->CoinCollected(other.WorldPosition().Flat());
        SetPresent(other, false);
        AudioController::Current().PlayCoinCollected();
    } else if (std::ranges::count(Obstacles, other.NameText()))
        HitObstacle(other);
    else if (contact._tag == Name("Powerup")) {
        SetPresent(other, false);
        AudioController::Current().PlayVictoryMsg();
        other.Get<Powerup>()->_taken.Raise();
    }
}

void PlayerManager::HitObstacle(Object& obstacle)
{
    if (int& revives = SaveManager::Current()._revive; revives > 0) {
        --revives;
        return;
    }
    Owner().GetAbove<LevelManager>()->Collision(obstacle.NameText(), obstacle.WorldPosition().Flat());
    SetPresent(obstacle, false);
    AudioController::Current().playExplosionSound();
    if (_vulnerability == PlayerVulnerability::Shielded)
        return CollapseShield();
    if (_vulnerability == PlayerVulnerability::Disabled)
        return;
    _vulnerability = PlayerVulnerability::Disabled;
    _mayUsePowerup = false;
    _status = PlayerStatus::Sinking;
    ShowLook(true);
    _bubbles->Stop();
}

// ---- protection ----

void PlayerManager::ShowShield(bool isUp)
{
    _normalCollider->SwitchOn(!isUp);
    _shieldCollider->SwitchOn(isUp);
    Tween::ScaleTo(*_shield, isUp ? 1.0f : 0.0f, 0.25f).Ease(Ease::Linear);
}

void PlayerManager::RaiseShield()
{
    Stop(_grace); // the end of the last shield's grace time would make the submarine vulnerable again
    _vulnerability = PlayerVulnerability::Shielded;
    ShowShield(true);
}

void PlayerManager::CollapseShield()
{
    _vulnerability = PlayerVulnerability::Disabled;
    ShowShield(false);
    _grace = Start(EnableVulnerability(0.3f));
}

Routine PlayerManager::EnableVulnerability(float time)
{
    co_await During(time);
    _vulnerability = PlayerVulnerability::Enabled;
}

void PlayerManager::ActivateExtraSpeed()
{
    _extraSpeedFront->Show();
    _extraSpeedTail->Show();
    RaiseShield();
    AudioController::Current().PlayVictoryMsg();
    _vulnerability = PlayerVulnerability::Disabled;
    _mayUsePowerup = false;
}

void PlayerManager::DisableExtraSpeed()
{
    _extraSpeedFront->Hide();
    _extraSpeedTail->Hide();
    CollapseShield();
    _mayUsePowerup = true;
}

}
