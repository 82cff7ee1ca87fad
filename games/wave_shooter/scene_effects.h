#pragma once
#include "engine/core.h"
#include "engine/sound/clip.h"

namespace wave_shooter {

void PlayOneOf(const std::vector<Clip>& clips);

/// Shakes the main camera; on an explosion, each time one is made.
class SASShakeCamera final : public Component {
public:
    void StartShake();

private:
    void OnStart() override;
    void OnFrame() override;
    void OnDisable() override { Rest(); }
    void Rest();
    Point3 _cameraOrigin{0, 0, -10};
    Point3 _strength;
    float _decay = 0.8f; // each frame
    float _shakeTime = 1;
    bool _playOnAwake = true;
    float _delay = 0;

    Point3 _strengthNow;
    float _timeLeft = 0;
    bool _isShaking = false;

    DESCRIBE(SASShakeCamera, Component, _cameraOrigin, _strength, _decay, _shakeTime, _playOnAwake, _delay, StartShake)
};

/// Scatters stars around the origin of the world.
class SASStarfield final : public Component {
    void OnStart() override;
    float _fieldWidth = 10, _fieldHeight = 10;
    Point _starSizeRange{0.1f, 1};
    int _starCount = 100;
    Ref<Object> _starObject;
    float _offsetZ = 0;

    DESCRIBE(SASStarfield, Component, _fieldWidth, _fieldHeight, _starSizeRange, _starCount, _starObject, _offsetZ)
};

/// Its text or sprite glides from colour to colour.
class SASAnimateColors final : public Component {
    void OnStart() override { Paint(1); }
    void OnFrame() override;
    void Paint(float part);
    std::vector<Colour> _colorList;
    int _colorIndex = 0;
    float _changeTime = 1, _changeSpeed = 1;
    bool _isPaused = false, _isLooping = true;
    float _changeTimeCount = 0;

    DESCRIBE(SASAnimateColors, Component, _colorList, _colorIndex, _changeTime, _changeSpeed, _isPaused, _isLooping)
};

struct CustomAspects {
    Point _aspect{16, 9};
    float _cameraSize = 5;
    Point _backgroundScale{3.5f, 2};
    float _topUIOffsetY = 0, _bottomUIOffsetY = 0;
    DESCRIBE_RECORD(CustomAspects, _aspect, _cameraSize, _backgroundScale, _topUIOffsetY, _bottomUIOffsetY)
};

/// Beside the camera: fits view, background and bars to the shape of the screen.
class SASAspectRatios final : public Component {
    void OnStart() override;
    Ref<Object> _backgroundObject;
    std::vector<Ref<Object>> _topUI, _bottomUI;
    std::vector<CustomAspects> _customAspect;

    DESCRIBE(SASAspectRatios, Component, _backgroundObject, _topUI, _bottomUI, _customAspect)
};

class SASRemoveAfter final : public Component {
    void OnStart() override { Owner().DestroyAfter(_removeAfter); }
    float _removeAfter = 1;

    DESCRIBE(SASRemoveAfter, Component, _removeAfter)
};

/// One of its sounds, when it is made.
class SASPlaySound final : public Component {
    void OnCreate() override { PlayOneOf(_audioList); }
    std::vector<Clip> _audioList;

    DESCRIBE(SASPlaySound, Component, _audioList)
};

}
