#include "games/submarine_runner/level_generator.h"
#include "games/host/ui_controller.h"

namespace submarine_runner {

COMPONENT(LevelGenerator);

void LevelGenerator::OnCreate()
{
    _speedMultiplier = float(UIController::_uiController->GetDifficultyIndex() + 1);
    _paused = true;
    _hangarStartPosX = _hangar->Position()._x;
    _hangarDistanceText->SetNumber(GameStore::GetInt("SMHighscore"));
}

std::vector<Layer*> LevelGenerator::AllLayers() const
{
    std::vector<Layer*> layers{&*_powerupLayer, &*_particleLayer};
    for (const auto& layer : _movingLayers)
        layers.push_back(&*layer);
    for (const auto& layer : _scrollingLayers)
        layers.push_back(&*layer);
    return layers;
}

void LevelGenerator::OnFrame()
{
    constexpr float DistanceInASecond = 10;
    if (_paused || !IsTutorialDone())
        return;
    if (_canModifySpeed)
        _speedMultiplier += _speedIncreaseRate * Time::Frame();
    _distance += _speedMultiplier * DistanceInASecond * Time::Frame();
    for (Layer* layer : AllLayers())
        if (_canModifySpeed || layer != _powerupLayer.Get()) // after a crash, only the pickups keep their speed
            layer->UpdateSpeedMultiplier(_speedMultiplier);
}

void LevelGenerator::StartToGenerate()
{
    _paused = false;
    _canModifySpeed = true;
    _playTriggerer->Hide();
    for (Layer* layer : AllLayers())
        layer->StartGenerating();
    Start(MoveHangar(-30, 4.75f));
}

Routine LevelGenerator::MoveHangar(float posX, float time)
{
    const Point from = _hangar->Position().Flat();
    for (float part = 0; part < 1;) {
        co_await NextFrame();
        if (!_paused && IsTutorialDone())
            part = std::min(part + Time::Frame() / time * _speedMultiplier, 1.0f);
        _hangar->SetPosition(Lerp(from, Point{posX, from._y}, part));
    }
}

void LevelGenerator::ChangeScrollingMultiplier(float newValue, float time)
{
    Stop(_gliding);
    _gliding = Start(During(time, [this, from = _speedMultiplier, newValue](float part) {
        _speedMultiplier = Lerp(from, newValue, part);
    }));
}

void LevelGenerator::StopGeneration(float time)
{
    _canModifySpeed = false;
    _lastSpeedMultiplier = _speedMultiplier;
    _powerupLayer->EnableSpawning(false);
    ChangeScrollingMultiplier(0, time);
}

void LevelGenerator::ContinueGeneration()
{
    _powerupLayer->EnableSpawning(true);
    ChangeScrollingMultiplier(_lastSpeedMultiplier, 0.5f);
}

void LevelGenerator::StartExtraSpeed(float newSpeed)
{
    _canModifySpeed = false;
    _lastSpeedMultiplier = _speedMultiplier;
    _speedMultiplier = newSpeed;
    _powerupLayer->UpdateSpeedMultiplier(newSpeed);
}

void LevelGenerator::EndExtraSpeed()
{
    _canModifySpeed = true;
    _speedMultiplier = _lastSpeedMultiplier;
}

void LevelGenerator::SetPauseState(bool state)
{
    _paused = state;
    for (Layer* layer : AllLayers())
        layer->SetPauseState(state);
}

void LevelGenerator::Reset()
{
    _paused = true;
    _canModifySpeed = false;
    _speedMultiplier = 1;
    _distance = 0;
    StopAll();
    _playTriggerer->Show();
    _powerupLayer->EnableSpawning(true);
    for (Layer* layer : AllLayers())
        layer->Reset();
    _hangar->SetPosition({_hangarStartPosX, _hangar->Position()._y, 0});
}

}
