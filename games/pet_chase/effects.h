#pragma once
#include "engine/core.h"

namespace pet_chase {

// ---- scenery that differs each time it is made ----

class RemoveCars_petchase final : public Component {
    void OnStart() override;
    std::vector<Ref<Object>> _cars;
    int _minRemove = 0, _maxRemove = 0; // removes at least _minRemove cars, but fewer than _maxRemove

    DESCRIBE(RemoveCars_petchase, Component, _cars, _minRemove, _maxRemove)
};

/// Decides at random whether its object stays or is removed. On average, one in `_chance` objects stays, and gets a
/// random size.
class RemoveRandom final : public Component {
    void OnStart() override;
    int _chance = 2;
    float _minSize = 1, _maxSize = 1;

    DESCRIBE(RemoveRandom, Component, _chance, _minSize, _maxSize)
};

class TreeSpawner_petchase final : public Component {
    void OnStart() override;
    std::vector<Ref<Object>> _trees;
    Point3 _range;
    int _minTrees = 0, _maxTrees = 0;
    float _minScale = 1, _maxScale = 1;

    DESCRIBE(TreeSpawner_petchase, Component, _trees, _range, _minTrees, _maxTrees, _minScale, _maxScale)
};

// ---- small movements ----

/// Shakes the camera, if the child has switched that on.
class Screenshake_petchase final : public Component {
public:
    Routine Shake();

private:
    float _duration = 0.15f, _amount = 0.1f;
    bool _isShaking = false;

    DESCRIBE(Screenshake_petchase, Component, _duration, _amount)
};

/// Scrolls the picture on the surface of its object.
class ScrollTexture_petchase final : public Component {
public:
    void SetScrollState(bool scrolling) { _scrolling = scrolling; }

private:
    void OnFrame() override;
    Point _scrollVector, _pausedScrollVector, _offset;
    bool _scrolling = true;

    DESCRIBE(ScrollTexture_petchase, Component, _scrollVector, _pausedScrollVector, SetScrollState)
};

/// Swings its object back and forth.
class MoveEffect_petchase final : public Component {
public:
    void SetMoveState(bool move) { _move = move; }

private:
    void OnStart() override { _start = Owner().Position(); }
    void OnFrame() override;
    float _speed = 1, _amplitude = 0.5f, _timer = 0;
    Point3 _start;
    bool _move = true;

    DESCRIBE(MoveEffect_petchase, Component, _speed, _amplitude, SetMoveState)
};

/// Makes something happen, such as a sound, when an item lands on its spot. The item's animation calls
/// TriggerPlaceEffect at that moment. The item's data file says what happens then.
class PlaceEffect final : public Component {
public:
    void TriggerPlaceEffect() { _placeEvent.Raise(); }

private:
    Event<> _placeEvent;

    DESCRIBE(PlaceEffect, Component, _placeEvent, TriggerPlaceEffect)
};

}
