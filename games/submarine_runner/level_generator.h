#pragma once
#include "engine/scene/needed.h"
#include "engine/text/text.h"
#include "games/submarine_runner/layers.h"

namespace submarine_runner {

/// Calculates the speed and the distance of a run, and starts and stops all layers together.
class LevelGenerator final : public Pausable {
public:
    void StartToGenerate();
    void StopGeneration(float time); // slows the scrolling down to a stop within this many seconds
    // Goes on after a revival, at the speed from before the crash. StopGeneration has ended the growth of the speed. On
    // purpose, this function doesn't start the growth again.
    void ContinueGeneration();
    void StartExtraSpeed(float newSpeed);
    void EndExtraSpeed();
    void SetPauseState(bool state) override;
    void Reset();

    void AddCoinParticle(Point contactPoint) { _particleLayer->AddCoinParticle(contactPoint); }
    void AddExplosionParticle(Point contactPoint) { _particleLayer->AddExplosion(contactPoint); }
    int CurrentDistance() const { return int(_distance); }
    float SpeedMultiplier() const { return _speedMultiplier; }

private:
    void OnCreate() override;
    void OnFrame() override;
    std::vector<Layer*> AllLayers() const;
    Routine MoveHangar(float posX, float time);
    void ChangeScrollingMultiplier(float newValue, float time);

    std::vector<Ref<MovingLayer>> _movingLayers;
    std::vector<Ref<ScrollingLayer>> _scrollingLayers;
    Needed<PowerupLayer> _powerupLayer;
    Ref<ParticleLayer> _particleLayer;
    Needed<Object> _hangar, _playTriggerer;
    Needed<Text> _hangarDistanceText;
    float _speedIncreaseRate = 0; // how much the speed multiplier grows in a second

    float _distance = 0;
    float _hangarStartPosX = 0;
    float _speedMultiplier = 1, _lastSpeedMultiplier = 1;
    bool _canModifySpeed = false;
    Ref<Job> _gliding;

    DESCRIBE(LevelGenerator, Pausable, _movingLayers, _scrollingLayers, _powerupLayer, _particleLayer, _hangar,
             _playTriggerer, _hangarDistanceText, _speedIncreaseRate)
};

}
