#pragma once
#include "engine/draw/sprite.h"
#include "engine/scene/needed_or_own.h"
#include "games/submarine_runner/pausable.h"

namespace submarine_runner {

/// Base class of everything that scrolls to the left, at its own speed times the level's multiplier.
class Layer : public Pausable {
public:
    Layer() { _paused = true; }
    void UpdateSpeedMultiplier(float n) { _speedMultiplier = n; }
    virtual void StartGenerating() { _paused = false; }
    virtual void Reset() { _paused = true; }

protected:
    bool IsMoving() const { return !_paused && IsTutorialDone(); }
    float Step() const { return IsMoving() ? _startingSpeed * _speedMultiplier * Time::Frame() : 0; }
    float _startingSpeed = 1;
    float _speedMultiplier = 1;

    DESCRIBE(Layer, Pausable, _startingSpeed)
};

/// A background that stays where it is while its picture scrolls without end.
class ScrollingLayer final : public Layer {
    void OnFrame() override;
    Needed<Sprite> _mainRenderer;
    float _offset = 0;

    DESCRIBE(ScrollingLayer, Layer, _mainRenderer)
};

/// A layer of separate pieces, such as obstacles. They appear at the right, move to the left, and are then used again.
/// The layer never makes or destroys a piece.
class MovingLayer : public Layer {
public:
    void StartGenerating() override;
    void Reset() override;
    virtual void SpawnElement(bool inMiddle);

protected:
    void OnCreate() override;
    Object* TakeAnyIdle();
    void Launch(Object& piece, float height); // starts the piece at the right edge, with all its parts visible
    std::vector<Ref<Object>> _inactive;

private:
    void OnFrame() override;
    Routine Generator();
    void RemoveElement(Object& piece);

    Needed<Object> _container;
    float _startAt = 0, _resetAt = 0;
    float _spawningRate = 1; // seconds from one piece to the next, while the speed multiplier is 1
    float _delayBeforeFirst = 0;
    // If true, child objects that have disappeared, such as collected coins, come back when a piece is used again.
    bool _childCheck = false;
    bool _generateInMiddle = false;
    std::vector<Ref<Object>> _activeElements; // the pieces on the screen, the oldest one first

    DESCRIBE(MovingLayer, Layer, _container, _startAt, _resetAt, _spawningRate, _delayBeforeFirst, _childCheck,
             _generateInMiddle)
};

class PowerupLayer final : public MovingLayer {
public:
    void SpawnElement(bool inMiddle) override;
    void EnableSpawning(bool newState) { _canSpawn = newState; }

private:
    float _minDepth = 0, _maxDepth = 0;
    bool _canSpawn = true;

    DESCRIBE(PowerupLayer, MovingLayer, _minDepth, _maxDepth)
};

/// Waves of torpedoes. A sign at the right edge warns of each torpedo.
class TorpedoLayer final : public MovingLayer {
public:
    void SpawnElement(bool inMiddle) override;
    void Reset() override;
    void EnableSpawning(bool newState) { _canSpawn = newState; }

private:
    Routine WarnAndLaunch(Ref<Object> indicator, float height);
    Ref<Object> _indicatorContainer; // contains the warning signs; a hidden one is free to be used
    float _minPosY = 0, _maxPosY = 0;
    float _indicatorTime = 1;
    int _minTorpedoes = 1, _maxTorpedoes = 1;
    bool _canSpawn = true;

    DESCRIBE(TorpedoLayer, MovingLayer, _indicatorContainer, _minPosY, _maxPosY, _indicatorTime, _minTorpedoes,
             _maxTorpedoes)
};

/// Sparkles and explosions that drift with the sea. Finished ones are used again. A new one is made only if all others
/// of its kind are still playing.
class ParticleLayer final : public Layer {
public:
    void AddExplosion(Point position) { Start(PlayParticle(_explosionParticle, position)); }
    void AddCoinParticle(Point position) { Start(PlayParticle(_coinParticle, position)); }
    void Reset() override;

private:
    void OnFrame() override;
    Routine PlayParticle(Ref<Object> kind, Point position);
    NeededOrOwn<Object> _container; // the parent object of the effects; a hidden effect is free to be used
    Ref<Object> _coinParticle, _explosionParticle;

    DESCRIBE(ParticleLayer, Layer, _container, _coinParticle, _explosionParticle)
};

/// Base class of things that move gently up and down, between the height at which they appeared and a little above.
class Bobbing : public Pausable {
protected:
    void OnEnable() override;
    void Bob(float speed, float distance);

private:
    float _originalPos = 0;

    DESCRIBE(Bobbing, Pausable)
};

class Powerup final : public Bobbing {
public:
    Event<> _taken;

private:
    void OnFrame() override { Bob(_verticalSpeed, _verticalDistance); }
    float _verticalSpeed = 1, _verticalDistance = 1;

    DESCRIBE(Powerup, Bobbing, _taken, _verticalSpeed, _verticalDistance)
};

class TorpedoIndicator final : public Bobbing {
    void OnFrame() override { Bob(_speed, _distance); }
    float _speed = 5, _distance = 1;

    DESCRIBE(TorpedoIndicator, Bobbing, _speed, _distance)
};

}
