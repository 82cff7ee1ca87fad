#pragma once
#include "engine/core.h"

namespace GameKit {

/// Changes the colour of its text, picture or solid (a 3D body) smoothly from one colour of a list to the next.
class AnimateColors final : public Component {
public:
    void SetColor(int index);
    void Pause(bool isPaused) { _isPaused = isPaused; }

private:
    void OnStart() override;
    void OnFrame() override;
    void Paint(float part);

    std::vector<Colour> _colorList;
    int _colorIndex = 0;
    bool _randomStartColor = false;
    float _changeTime = 1, _changeSpeed = 1;
    bool _isPaused = false, _isLooping = true;
    float _changeTimeCount = 0;

    DESCRIBE(AnimateColors, Component, _colorList, _colorIndex, _randomStartColor, _changeTime, _changeSpeed, _isPaused,
             _isLooping, SetColor, Pause)
};

/// Makes the picture on its solid (a 3D body) or sprite scroll.
class AnimateUVW final : public Component {
    void OnFrame() override;
    Point3 _animationSpeed{1, 1, 1}; // in widths and heights of the picture per second
    Point3 _currentUVW;

    DESCRIBE(AnimateUVW, Component, _animationSpeed, _currentUVW)
};

/// Gives its object and all child objects the same colour, chosen at random. Only works on solids (3D bodies).
class RandomizeColor : public Component {
protected:
    void OnCreate() override;

private:
    std::vector<Colour> _colorList;

    DESCRIBE(RandomizeColor, Component, _colorList)
};

/// Turns, scales and colours its object at random, so that each copy looks different. Each range is a Point: its _x
/// is the smallest value, its _y the largest.
class RandomizeTransform final : public RandomizeColor {
    void OnCreate() override;
    Point _rotationRangeX{0, 360}, _rotationRangeY{0, 360}, _rotationRangeZ{0, 360};
    Point _scaleRangeX{1, 1.3f}, _scaleRangeY{1, 1.3f}, _scaleRangeZ{1, 1.3f};
    // If true, _scaleRangeX is used for all three axes. Each axis still gets its own random number from this range.
    bool _uniformScale = true;

    DESCRIBE(RandomizeTransform, RandomizeColor, _rotationRangeX, _rotationRangeY, _rotationRangeZ, _scaleRangeX,
             _scaleRangeY, _scaleRangeZ, _uniformScale)
};

/// Shakes a camera around its original place.
class ShakeCamera final : public Component {
public:
    void StartShake();

private:
    void OnStart() override;
    void OnFrame() override;
    void OnDisable() override { Rest(); }
    void Put(Point away);
    void Rest();

    Ref<Object> _cameraObject; // if empty, the main camera is shaken
    Point _strength;
    float _decay = 0.8f; // every 1/60 s, the strength is multiplied by this
    float _shakeTime = 1;
    bool _playOnAwake = true;
    float _delay = 0;

    Point _strengthNow, _away;
    float _timeLeft = 0;

    DESCRIBE(ShakeCamera, Component, _cameraObject, _strength, _decay, _shakeTime, _playOnAwake, _delay, StartShake)
};

/// Shows one text on computers, and another one on phones and tablets.
class TextByPlatform final : public Component {
    void OnStart() override;
    std::string _computerText = "CLICK TO START", _mobileText = "TAP TO START";

    DESCRIBE(TextByPlatform, Component, _computerText, _mobileText)
};

}
