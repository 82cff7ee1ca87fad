#include "games/speeder_run/srg_game_controller.h"
#include "engine/draw/camera.h"
#include "engine/draw/effects/particles.h"
#include "engine/motion/animation.h"
#include "engine/motion/animator.h"
#include "engine/text/text.h"
#include "engine/ui/input.h"
#include "games/host/controls/common_user_controller.h"
#include "games/host/controls/mini_game_tutorial_manager.h"
#include "games/host/guide/guide.h"
#include "games/host/ui_controller.h"
#include "games/kit/chance.h"
#include "games/kit/scenery/removers.h"
#include "games/kit/thumbs.h"
#include "games/speeder_run/srg_player.h"
#include "games/speeder_run/srg_section.h"
#include <algorithm>
#include <cmath>
#include <utility>

namespace speeder_run {

COMPONENT(SRGRandomText);
COMPONENT(SRGGameController);

constexpr float LaidAhead = 500;
constexpr int PraiseEvery = 5;

void SRGRandomText::LevelUpEffect()
{
    const auto index = size_t(std::exchange(_first, false) ? 0 : Random::Whole(0, int(_textList.size())));
    if (index < _textList.size())
        Get<Text>()->SetText(_textList.at(index));
    if (index < _audioclips.size())
        AudioController::Current().PlayClip(_audioclips.at(index));
}

void SRGGameController::OnCreate()
{
    _player = CopyTo(*_playerObject, Rig().Find("StartPosition"), {}).Get<SRGPlayer>();
    _sectionsList = GameKit::Weighted(_sections, &Spawn::_spawnChance);
    ShowScore();
    UpdateLevel();
}

void SRGGameController::OnFrame()
{
    if (float(_score) > _scoreCount) {
        _scoreCount = Lerp(_scoreCount, float(_score), 10 * Time::Frame());
        ShowScore();
    }
    if (_highSpeedEffect)
        !_isGameOver&& _moveSpeed > _highSpeedAt ? _highSpeedEffect->Play() : _highSpeedEffect->Stop();
    if (_isGameOver || UIController::_uiController->IsPause)
        return;
    if (Input::TakeBackKey())
        return Pause(true);
    Steer();
    ShowSteering();
    Fly();
    if (_tutorial->IsDone && !_sectionsList.empty() && _sectionPosition - Rig().Position()._z < LaidAhead)
        LaySection();
}

// ---- flying ----

void SRGGameController::Steer()
{
    const float frame = Time::Frame();
    const auto side = float(SideOfThumb());
    if (CommonUserController::instance()->GetActiveController() == InputModes::GYRO)
        _rotateDirection = frame * _touchSensitivity * Input::Tilt()._x * 80;
    else if (side == 0)
        _rotateDirection = std::abs(_rotateDirection) > 0.001f ? _rotateDirection * std::pow(0.7f, 60 * frame) : 0;
    else {
        const bool turnsRound = _rotateDirection * side < 0;
        _rotateDirection += side * frame * (turnsRound ? 10 * _touchSensitivity : 3);
    }
    const float keys = (_stiffKeyboardInput ? Input::RawStick() : Input::Stick())._x;
    _usingGamepad = _usingGamepad || keys != 0;
    _rotateDirection = Clamp(_usingGamepad ? keys : _rotateDirection, -1, 1);
}

void SRGGameController::ShowSteering()
{
    CommonUserController& arrows = *CommonUserController::instance();
    if (_rotateDirection == 0)
        return arrows.NoMovement();
    const bool isRight = _rotateDirection > 0;
    isRight ? arrows.MoveRight() : arrows.MoveLeft();
    if (Object& hint = isRight ? *_rHint : *_lHint; !_tutorial->IsDone && hint.IsShown()) {
        hint.Hide();
        _tutorial->IncreaseCount();
    }
}

void SRGGameController::Fly()
{
    const float frame = Time::Frame();
    Rig().SetAngle(Rig().Angles()._z + frame * _rotateSpeed * _rotateDirection);
    _moveSpeed = Lerp(_moveSpeed, _targetSpeed, frame);
    if (_tutorial->IsDone) {
        Rig().SetPosition(Rig().Position() + Point3{0, 0, frame * _moveSpeed});
        ExpectNothing(); // a child who just flies straight on needs no help
    }
    if (_tubeObject)
        _tubeObject->SetPosition({0, 0, Rig().Position()._z});
    if (!_rotateCamera)
        Camera::Main()->Owner().SetWorldRotation(Turn::ByAngles({0, 0, 1}));
    _player->Owner().SetAngle(-_rotateDirection * _tiltRange);
}

float SRGGameController::Gap() const { return std::max(_targetSpeed * _sectionGap * _gapToSpeedRatio, _minimumGap); }

void SRGGameController::LaySection()
{
    CopyTo(*GameKit::OneOf(_sectionsList)._spawnObject, &Owner(), {0, 0, _sectionPosition});
    _sectionPosition += Gap();
}

void SRGGameController::ActivateShield(float seconds) { _player->Shield(seconds); }
void SRGGameController::ActivateSlowmotion(float seconds) { _player->Slowmotion(seconds); }

// ---- points and levels ----

void SRGGameController::ChangeScore(int change)
{
    BaseGameBehaviour::KeepResult(_score += change);
    _levelUpCount += change;
    if (++_scoreChanges % PraiseEvery == 0)
        AudioController::Current().PlayVictoryMsg();
    ShowScore();
}

void SRGGameController::ShowScore()
{
    _scoreText->SetNumber(int(std::ceil(_scoreCount)));
    if (_levelUpCount >= _scoreToLevelUp) {
        _levelUpCount -= _scoreToLevelUp;
        LevelUp();
    }
}

void SRGGameController::LevelUp()
{
    ++_currentLevel;
    UpdateLevel();
    LevelUpEffect();
}

void SRGGameController::UpdateLevel()
{
    _levelText->SetNumber(_currentLevel + 1);
    _targetSpeed += _speedIncrease;
}

void SRGGameController::LevelUpEffect()
{
    if (!_levelUpCanvas)
        return;
    _levelUpCanvas->Show();
    _levelUpCanvas->Get<Animation>()->Play();
    _srgtext->LevelUpEffect();
    _player->Get<Animator>()->SetTrigger("SpeedUp");
}

// ---- stopping ----

void SRGGameController::Pause(bool showMenu)
{
    if (showMenu)
        UIController::_uiController->OpenPopup(GamePopups::Quit);
    else
        Time::Scale = 0;
}

Routine SRGGameController::GameOver(float delay)
{
    _isGameOver = true;
    co_await Seconds(delay);
    if (!_isGameOver)
        co_return;
    for (SRGSection& section : All<SRGSection>())
        section.Destroy();
    for (GameKit::RemoveAfter& effect : All<GameKit::RemoveAfter>())
        effect.Destroy();
    UIController::_uiController->OpenPopup(GamePopups::GameOver, _score);
}

void SRGGameController::Continue()
{
    Rig().SetPosition(Rig().Position() - Point3{0, 0, 0.8f * Gap()});
    _isGameOver = false;
    _player->Show();
    _player->Live();
}

}
