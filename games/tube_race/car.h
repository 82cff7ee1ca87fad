#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"

namespace engine {
class Body3;
}

namespace tube_race {

class WorldGenerator;

/// The car. It stays in its place, and the tube moves towards it. Four springs carry the car over the bumps. The
/// further the car points to one side, the faster the tube turns.
class Car final : public Component {
public:
    float Steering() const { return Yaw() / float(_rotationAngle); } // -1 left, 1 right
    void FallApart() { Destroy(); }

private:
    void OnStart() override { Start(SkidMark()); }
    void OnPhysicsStep() override;
    void OnLateFrame() override;
    void UpdateTargetRotation();
    void Spring(const Object& wheel);
    void UpdateEffects();
    Routine SkidMark();
    float Yaw() const { return ShortestTurn(0, Owner().Angles()._y); }

    Needed<Body3> _rb;
    Ref<WorldGenerator> _generator;
    LayerMask _ground;
    std::vector<Ref<Object>> _wheelMeshes, _wheelColliders; // the last two wheels are the rear ones
    float _springLength = 0.6f; // the length of a spring, measured from the middle of a wheel
    float _stiffness = 20, _damping = 2;

    int _rotateSpeed = 0, _wheelRotateSpeed = 0; // degrees a second
    int _rotationAngle = 25;
    int _targetRotation = 0;
    float _lastRotation = 0, _minRotationDifference = 0;

    std::vector<Ref<Object>> _grassEffects, _skidMarkPivots;
    float _grassEffectOffset = 0;
    Needed<Object> _back;
    float _constantBackForce = 0;
    Needed<Object> _skidMark;
    float _skidMarkSize = 1, _skidMarkDelay = 0;
    bool _isSkidding = false;

    DESCRIBE(Car, Component, _rb, _generator, _ground, _wheelMeshes, _wheelColliders, _springLength, _stiffness,
             _damping, _rotateSpeed, _wheelRotateSpeed, _rotationAngle, _minRotationDifference, _grassEffects,
             _skidMarkPivots, _grassEffectOffset, _back, _constantBackForce, _skidMark, _skidMarkSize, _skidMarkDelay)
};

}
