#pragma once
#include "engine/core.h"
#include "engine/motion/tween.h"

namespace empty_full {

enum class TweenType : int32_t { kScale, kRotate, kMove };
DESCRIBE_ENUM(TweenType, kScale, kRotate, kMove)

/// Draws attention to its object by letting it swell or turn.
class TweenEffect2D final : public Component {
public:
    void Play();
    void Stop(bool reset); // for good if `reset`, otherwise it pauses; the object stays as it is

    Event<> OnComplete;

private:
    void OnEnable() override;
    bool Begin();

    TweenType _tweenType = TweenType::kScale;
    Point _to{1, 1};
    float _time = 1;
    float _speed = 1; // units a second; if above 0, it replaces _time
    int _angle = 0;
    int _loopCount = 1; // -1: for ever
    bool _pingPong = false;
    int _pingPongCount = 0; // 0: the same as _loopCount
    bool x = false, y = false, z = false;
    bool _playAutomatically = true;
    Tween _tweenObj;

    DESCRIBE(TweenEffect2D, Component, OnComplete, _tweenType, _to, _time, _speed, _angle, _loopCount, _pingPong,
             _pingPongCount, x, y, z, _playAutomatically, Play)
};

}
