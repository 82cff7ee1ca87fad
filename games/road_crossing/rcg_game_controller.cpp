#include "games/road_crossing/rcg_game_controller.h"
#include "core/arabic/rtl_text.h"
#include "engine/ui/image.h"
#include "engine/ui/input.h"
#include "games/host/controls/if_there.h"
#include "games/kit/chance.h"
#include "games/road_crossing/rcg_game_behaviour.h"
#include "games/road_crossing/rcg_player.h"
#include <algorithm>
#include <utility>

namespace road_crossing {

COMPONENT(RCGGameController);

void RCGGameController::OnStart()
{
    Start(ChangeLives(0));
    ChooseCharacter();
    _lanesList = GameKit::Weighted(_lanes, &LaneKind::_laneChance);
    _objectDropList = GameKit::Weighted(_objectDrops, &RCGObjectDrop::_dropChance);
    for (int i = 0; i < _precreateLanes && CanLayLane(); ++i)
        LayLane();
    for (const RCGPowerup& powerup : _powerups)
        ShowIfThere(powerup._icon, false);
    ShowIfThere(_victoryCanvas, false);
    ShowIfThere(_moveButtonsObject, !_swipeControls);
    if (_deathLineObject)
        _deathLineTargetPosX = _deathLineObject->Position()._x;
    WarnOfVictorySettings();
}

void RCGGameController::ChooseCharacter()
{
    _currentPlayer = Random::Whole(0, int(_playerObjects.size()) - 1);
    for (const Ref<RCGPlayer>& player : _playerObjects)
        player->SetShown(player.Get() == &Character());
    if (_respawnObject)
        _respawnObject->Hide();
}

void RCGGameController::WarnOfVictorySettings() const
{
    if (_victoryLane && _lanesToVictory < 1)
        Log("If you want the victory lane to appear you must set the number of lanes to victory higher than 0");
    else if (!_victoryLane && _lanesToVictory > 0)
        Log("You must assign a victory lane which will appear after you passed the number of lanes to victory");
    else if (_victoryLane && !_victoryCanvas)
        Log("You must set a victory canvas from the scene that will appear when you win the game ( similar to how "
            "the game over canvas is set )");
}

void RCGGameController::OnFrame()
{
    if (_behaviour->IsPause)
        return;
    if (!_isGameOver && Input::TakeBackKey())
        SetPaused(!_isPaused);
    if (!_isGameOver && _swipeControls)
        ReadSwipes();
    if (!_cameraObject)
        return;
    if (_nextLanePosition - _cameraObject->Position()._x < float(_precreateLanes) && CanLayLane())
        LayLane();
    FollowHopper();
    if (_deathLineObject)
        CreepUp();
}

// ---- lanes ----

bool RCGGameController::CanLayLane() const
{
    return !_lanesList.empty() && (!_victoryLane || (_lanesToVictory >= 1 && _lanesCreated <= _lanesToVictory));
}

void RCGGameController::LayLane()
{
    const Point3 place{_nextLanePosition, 0, 0};
    if (_lanesCreated++ >= _lanesToVictory && _victoryLane) {
        CopyTo(*_victoryLane, &Owner(), place);
        return;
    }
    const LaneKind& kind = GameKit::OneOf(_lanesList);
    CopyTo(*kind._laneObject, &Owner(), place);
    if (Random::Chance(kind._itemChance) && !_objectDropList.empty())
        Drop();
    _nextLanePosition += kind._laneWidth;
}

void RCGGameController::Drop()
{
    const int count = int(_objectDropList.size());
    _currentDrop = _dropInSequence ? (_currentDrop + 1) % count : Random::Whole(0, count);
    const float z = float(Random::Whole(-_objectDropOffset, _objectDropOffset));
    CopyTo(*_objectDropList[size_t(_currentDrop)]._droppedObject, &Owner(), {_nextLanePosition, 0, z});
}

// ---- moving ----

RCGPlayer& RCGGameController::Character() const { return *_playerObjects.at(size_t(_currentPlayer)); }

RCGPlayer* RCGGameController::Hopper() const
{
    if (Character().IsShown())
        return &Character();
    return _respawnObject && _respawnObject->IsShown() ? _respawnObject.Get() : nullptr;
}

void RCGGameController::MovePlayer(std::string_view direction)
{
    if (RCGPlayer* hopper = Hopper())
        hopper->Move(direction);
}

void RCGGameController::SetPlayerSpeed(float factor) { Character().SetPlayerSpeed(factor); }

void RCGGameController::ReadSwipes()
{
    _swipeTimeoutCount -= Time::Frame();
    const PointerState& finger = Input::Pointer();
    if (finger._wentDown) {
        _swipeStart = finger._position;
        _swipeTimeoutCount = _swipeTimeout;
    }
    const Point way = finger._position - _swipeStart;
    // The lanes look diagonal on the screen, so the child swipes diagonally, too.
    const bool isDiagonal = std::min(std::abs(way._x), std::abs(way._y)) > _swipeDistance;
    if (finger._wentUp && _swipeTimeoutCount > 0 && isDiagonal && !_isPaused)
        MovePlayer(way._y > 0 ? (way._x > 0 ? "forward" : "left") : (way._x > 0 ? "right" : "backward"));
}

void RCGGameController::FollowHopper()
{
    if (const RCGPlayer* hopper = Hopper()) {
        const Point3 goal = hopper->Owner().WorldPosition() * Point3{1, 0, 1};
        _cameraObject->SetPosition(Lerp(_cameraObject->Position(), goal, 3 * Time::Frame()));
    }
}

void RCGGameController::CreepUp()
{
    _deathLineTargetPosX = std::max(_deathLineTargetPosX, _cameraObject->Position()._x);
    if (!_isGameOver)
        _deathLineTargetPosX += _deathLineSpeed * Time::Frame();
    Point3 place = _deathLineObject->Position();
    place._x = Lerp(place._x, _deathLineTargetPosX, 0.5f * Time::Frame());
    _deathLineObject->SetPosition(place);
}

void RCGGameController::ResetDeathLine()
{
    if (_cameraObject)
        _deathLineTargetPosX = _cameraObject->Position()._x;
}

// ---- score, lives, power-ups ----

void RCGGameController::ChangeScore(int change)
{
    _score += change * _scoreMultiplier;
    _behaviour->ShowScore();
    if ((_increaseCount += change) < _levelUpEveryCoins)
        return;
    _increaseCount -= _levelUpEveryCoins;
    if (_deathLineSpeed + _deathLineSpeedIncrease < _deathLineSpeedMax)
        _deathLineSpeed += _deathLineSpeedIncrease;
    AudioController::Current().PlayClip(_soundLevelUp);
}

Routine RCGGameController::ChangeLives(int change)
{
    _lives += change;
    if (_livesText)
        _livesText->SetNumber(_lives);
    if (_lives < 1)
        Start(GameOver(0.5f));
    if (_lives < 1 || change >= 0)
        co_return;
    if (_stopPowerupsOnDeath)
        StopPowerups();
    if (_respawnObject)
        _respawnObject->TakePlaceOf(Character());
    co_await Seconds(_respawnTime);
    BringBack();
}

void RCGGameController::BringBack()
{
    const bool hasStandIn = _respawnObject && _respawnObject->IsShown();
    if (!Character().IsShown())
        Character().TakePlaceOf(hasStandIn ? *_respawnObject : Character());
    if (hasStandIn) {
        _respawnObject->Detach();
        _respawnObject->Hide();
    }
}

Routine RCGGameController::ActivatePowerup(int index)
{
    if (size_t(index) >= _powerups.size())
        co_return;
    RCGPowerup& powerup = _powerups.at(size_t(index));
    if (std::exchange(powerup._timeLeft, powerup._duration) > 0)
        co_return;
    ShowIfThere(powerup._icon, true);
    Owner().Send(powerup._startFunctionA, powerup._startParameterA);
    Owner().Send(powerup._startFunctionB, powerup._startParameterB);
    while (powerup._timeLeft > 0) {
        co_await NextFrame();
        powerup._timeLeft -= Time::Frame();
        if (powerup._icon)
            powerup._icon->Find<Image>("FillAmount")->SetFill(powerup._timeLeft / powerup._duration);
    }
    Owner().Send(powerup._endFunctionA, powerup._endParameterA);
    Owner().Send(powerup._endFunctionB, powerup._endParameterB);
    ShowIfThere(powerup._icon, false);
}

void RCGGameController::StopPowerups()
{
    for (RCGPowerup& powerup : _powerups)
        powerup._timeLeft = 0;
}

// ---- time ----

void RCGGameController::SetGameSpeed(float speed)
{
    _gameSpeed = speed;
    if (Time::Scale > 0) // a power-up that ends behind a popup must not restart time
        Time::Scale = speed;
}

void RCGGameController::SetPaused(bool isPaused)
{
    _isPaused = isPaused;
    Time::Scale = isPaused ? 0 : _gameSpeed;
    ShowIfThere(_pauseCanvas, isPaused);
    ShowIfThere(_gameCanvas, !isPaused);
}

// ---- the end ----

void RCGGameController::EndRun()
{
    _isEnding = true;
    if (std::exchange(_isGameOver, true))
        return;
    ShowIfThere(_pauseCanvas, false);
    ShowIfThere(_gameCanvas, false);
    GameStore::Add(_coinsPlayerPrefs, _score);
    _highScore = std::max(_highScore, _score);
}

Routine RCGGameController::GameOver(float delay)
{
    if (std::exchange(_isEnding, true))
        co_return;
    StopPowerups();
    co_await Seconds(delay);
    EndRun();
    _behaviour->ShowHighScore(_highScore, _score);
    AudioController::Current().PlayClip(_soundGameOver);
}

Routine RCGGameController::Victory(float delay)
{
    if (std::exchange(_isEnding, true))
        co_return;
    StopPowerups();
    BringBack();
    Character().Victory();
    co_await Seconds(delay);
    EndRun();
    AudioController::Current().PlayClip(_soundVictory);
    if (!_victoryCanvas)
        co_return;
    _victoryCanvas->Show();
    const auto tell = [this](std::string_view line, std::string_view key, int number) {
        _victoryCanvas->Find<Text>(line)->SetText(RtlText::LookUp(key) + " " + std::to_string(number));
    };
    tell("TextScore", "KEY_GAME_SCORE", _score);
    tell("TextHighScore", "KEY_GAME_BEST_SCORE", _highScore);
}

}
