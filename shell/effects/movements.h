#pragma once
#include "engine/motion/tween.h"
#include "engine/sound/clip.h"
#include "engine/ui/pointer.h"

namespace engine {
class ScrollBar;
class Speaker;
}

// Small movements that make a screen lively. Each component moves the object that it is on.

/// A button that grows and shrinks while it is pressed.
class ButtonScalerEffect final : public Component, public HearsDown, public HearsUp {
public:
    void HearDown(const PointerEvent& event) override;
    void HearUp(const PointerEvent& event) override;
    void StartShowingEffect();
    void StopShowingEffect();

private:
    Point3 _initialScale;
    bool _wasPressed = false;
    Tween _effect;

    DESCRIBE(ButtonScalerEffect, Component, StartShowingEffect, StopShowingEffect)
};

/// Put this on a button that can't be used yet. When the child taps the button, it shakes, and a voice says why it
/// can't be used. If another such button is still speaking, that voice stops.
class ShakesHead final : public Component, public HearsClick {
public:
    void HearClick(const PointerEvent& event) override;

private:
    Clip _sound;
    static inline Ref<Speaker> _speaks;

    DESCRIBE(ShakesHead, Component, _sound)
};

/// A bar that fills smoothly until it has reached `_fillAmount` (0: empty, 1: full). The bar is a ScrollBar. Its handle
/// is the filled part.
class FillAnimator final : public Component {
public:
    float _fillAmount = 0;
    void ToggleFiller(); // shows the filled part only if `_fillAmount` is at least 0.1

private:
    void OnFrame() override;
    Ref<ScrollBar> _scrollBar; // null: the scroll bar on this object
    float _currentVal = 0;

    DESCRIBE(FillAnimator, Component, _scrollBar, _fillAmount, ToggleFiller)
};

/// An ornament that swings.
class FloatingObjectShake final : public Component {
    void OnFrame() override;
    float floatStrength = 45;

    DESCRIBE(FloatingObjectShake, Component, floatStrength)
};

/// An ornament, such as a cloud, that drifts to the right until it is out of sight, and then comes in again on the
/// left.
class CloudParallaxController final : public Component {
public:
    void Move();
    void FishReachedTheDestination();

private:
    void OnStart() override { Move(); }
    float _initialSpeed = 10; // units a second
    int _offset = 100;        // the ornament's path begins and ends this many units outside the screen

    DESCRIBE(CloudParallaxController, Component, _initialSpeed, _offset, Move, FishReachedTheDestination)
};

/// Moves the object around a pivot when the finger moves sideways.
class MouseWiggle final : public Component {
    void OnFrame() override;
    float speed = -0.1f;
    Ref<Object> pivot;

    DESCRIBE(MouseWiggle, Component, speed, pivot)
};

/// Gives its object another place and size on very wide screens.
class AspectPositionHandler final : public Component {
public:
    void AdjustSize();

private:
    void OnCreate() override { AdjustSize(); }
    Point3 _refPosition, _maxAspectPosition;
    float _refScale = 1, _maxAspectScale = 1;

    DESCRIBE(AspectPositionHandler, Component, _refPosition, _maxAspectPosition, _refScale, _maxAspectScale, AdjustSize)
};

/// A toggle that is larger while it is on.
class testScriptcr final : public Component {
public:
    void valuesChanged();
    DESCRIBE(testScriptcr, Component, valuesChanged)
};
