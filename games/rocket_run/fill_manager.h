#pragma once
#include "engine/scene/needed.h"
#include "games/rocket_run/rr_constants.h"

namespace engine {
class Animator;
class Image;
}

namespace rocket_run {

/// The gauge of the rocket's fuel, power or shield. A gauge drains while it is active. The fuel gauge is always active.
/// The other two become active when they are full, and stay active until they are empty.
class FillManager final : public Component {
public:
    void ReduceFill(float hundredths) { SetFill(_currentFill - hundredths / 100); }
    void ResetFill() { SetFill(1); }
    void FillIndic() { SetFill(_currentFill + _fill); }
    void Empty();
    void ClickOn(); // called by the gauge's button: fills the gauge, which costs coins

    float Fill() const { return _currentFill; }
    bool IsActive() const { return _type == ItemType::FUEL || _active; }

private:
    void OnLateFrame() override;
    void OnDisable() override;
    void SetFill(float fill);
    void SetActive(bool active);
    void Drain();

    ItemType _type = ItemType::FUEL;
    Needed<Animator> _fillAnimator;
    Ref<Image> _fillIndicator;
    Ref<Object> _activeEffect, _playerObj;
    float _reduce = 6;   // how fast the gauge drains: 6 empties a full gauge in 28 seconds, 12 in 14 seconds
    float _fill = 0.25f; // how much of the gauge one item fills
    float _currentFill = 0;
    bool _active = false, _isBlinking = false;

    DESCRIBE(FillManager, Component, _type, _fillAnimator, _fillIndicator, _activeEffect, _playerObj, _reduce, _fill,
             ClickOn)
};

}
