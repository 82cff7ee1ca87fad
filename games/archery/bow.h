#pragma once
#include "engine/draw/line.h"
#include "engine/scene/needed.h"
#include "games/archery/arrow.h"
#include "games/archery/path.h"
#include "games/host/store/game_constants.h"

namespace archery {

/// The bow's string, in two pieces that meet at the arrow's end.
class BowRope final : public Component {
public:
    Ref<Object> _arrowCatchPoint; // the arrow's end; if none, the string is straight

private:
    void OnLateFrame() override;
    Needed<Line> _rope1, _rope2;
    Needed<Object> _bowTopPoint, _bowBottomPoint;

    DESCRIBE(BowRope, Component, _rope1, _rope2, _bowTopPoint, _bowBottomPoint)
};

/// The bow points away from the finger. The arrow is pulled back as far as the finger has moved away since it came
/// down. A press anywhere in front of the bow counts as if it had been at the string.
class BowController final : public Singleton<BowController> {
public:
    void CreateArrow(); // if any is left
    bool HasArrow() const { return bool(_currentArrow); }

private:
    void OnStart() override { CreateArrow(); }
    void OnFrame() override;
    void OnPhysicsStep() override;
    void ClickBegan(Point touched);
    void ClickMoved(Point finger);
    void ClickReleased(Point finger);
    void LaunchTheArrow();
    bool IsBehindLimit(Point finger) const { return finger._x < _clickLimitPoint->WorldPosition()._x; }

    Needed<Object> _arrow; // original to copy
    Ref<Object> _arrowParent;
    Needed<Object> _clickLimitPoint, _leftClampPoint, _rightClampPoint;
    Needed<Object> _hint; // shown until the first good pull, and to a child who has stopped playing
    Needed<Path> _path;
    float _requiredLaunchForce = 250;

    Ref<Arrow> _currentArrow;
    Point _arrowForce;  // kept after a shot, so that a mere tap repeats it
    Point _fromTouched; // from the finger to the place that counts as touched
    float _radius = 0;
    bool _clickBegan = false, _hasMoved = false, _launchesNextStep = false;

    DESCRIBE(BowController, Singleton<BowController>, _arrow, _arrowParent, _clickLimitPoint, _leftClampPoint,
             _rightClampPoint, _hint, _path, _requiredLaunchForce)
};

}
