#pragma once
#include "engine/draw/sprite.h"
#include "engine/motion/animation.h"
#include "engine/scene/needed.h"

namespace submarine_runner {

/// Stretches a scene to fit the real screen. The scene was built for a screen 1.28 times as wide as high.
class ResolutionManager final : public Component {
    void OnCreate() override;
    void OnFrame() override;
    void Rescale();
    std::vector<Ref<Object>> _toScale, _toReposition;
    Ref<Sprite> _sand; // on a wider screen, the picture of the sand is repeated, not stretched
    bool _checkEveryFrame = false;
    Point _lastPixels;
    float _scaleFactor = 1;
    bool _isRescaleDue = false;

    DESCRIBE(ResolutionManager, Component, _toScale, _toReposition, _sand, _checkEveryFrame)
};

/// Keeps its object at the same place as another object, but doesn't turn with it.
class Follow final : public Component {
    void OnLateFrame() override { Owner().SetWorldPosition(_target->WorldPosition()); }
    Ref<Object> _target;

    DESCRIBE(Follow, Component, _target)
};

class SetAnimationSpeed final : public Component {
    void OnCreate() override { _animator->SetSpeed(_animatorSpeed); }
    Needed<Animation> _animator;
    float _animatorSpeed = 1;

    DESCRIBE(SetAnimationSpeed, Component, _animator, _animatorSpeed)
};

class SetRenderingLayer final : public Component {
    void OnCreate() override;
    Name _sortingLayer = "Default";
    int _sortingOrder = 0;

    DESCRIBE(SetRenderingLayer, Component, _sortingLayer, _sortingOrder)
};

}
