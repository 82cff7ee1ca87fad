#pragma once
#include "engine/core.h"
#include "engine/motion/tween.h"

namespace empty_full {

enum class TweenType : int32_t { kScale, kRotate, kMove };
DESCRIBE_ENUM(TweenType, kScale, kRotate, kMove)

/// Scales or turns its object to draw the child's attention. The type kMove does nothing.
class TweenEffect2D final : public Component {
public:
    void Play();
    /// Stops the effect. The object always keeps its present size and angle, even if `reset` is true.
    void Stop(bool reset);

    Event<> OnComplete;

private:
    void OnEnable() override;
    bool Begin();

    TweenType _tweenType = TweenType::kScale;
    Point _to{1, 1};
    float _time = 1;
    float _speed = 1; // change of the scale per second, or degrees per second; if it is above 0, _time isn't used
    int _angle = 0;
    int _loopCount = 1; // -1: endlessly
    bool _pingPong = false;
    int _pingPongCount = 0; // if 0, _loopCount is used instead
    bool x = false, y = false, z = false;
    bool _playAutomatically = true;
    Tween _tweenObj;

    DESCRIBE(TweenEffect2D, Component, OnComplete, _tweenType, _to, _time, _speed, _angle, _loopCount, _pingPong,
             _pingPongCount, x, y, z, _playAutomatically, Play)
};

}
