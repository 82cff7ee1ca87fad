#pragma once
#include "games/adventure/base/contract.h"

namespace adventure {

/// A stone that a boss throws. It flies to the place where the hero was when it was thrown, or it follows him. A dart
/// destroys it.
class ChasingStone final : public Component, public ICanTakeDamage {
public:
    void Init(float YOffset = 0.5f, float XOffset = 0, bool isUseRadar = false);
    void TakeDamage(int, Point, Object*, Point3) override;

private:
    void OnStart() override;
    void OnFrame() override;

    float _speedMin = 2, _speedMax = 3, _speed = 0;
    Point _direction;
    bool _isChasingPlayer = false;
    Ref<Object> ExplosionFx;
    Clip _destroySound;

    DESCRIBE(ChasingStone, Component, _speedMin, _speedMax, ExplosionFx, _destroySound)
};

}
