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
    Ref<Object> _arrowCatchPoint; // the arrow's end; if empty, the string is straight

private:
    void OnLateFrame() override;
    Needed<Line> _rope1, _rope2;
    Needed<Object> _bowTopPoint, _bowBottomPoint;

    DESCRIBE(BowRope, Component, _rope1, _rope2, _bowTopPoint, _bowBottomPoint)
};

/// The bow. To shoot, the child touches the screen anywhere, drags the finger back and lets go. The arrow is pulled
/// back as far as the finger has moved, and the bow points in the opposite direction.
class BowController final : public Singleton<BowController> {
public:
    void CreateArrow(); // puts an arrow on the string if any is left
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
    Needed<Object> _hint; // a hand that shows how to pull; hides at a good pull, and comes back if the child gets stuck
    Needed<Path> _path;
    float _requiredLaunchForce = 250;

    Ref<Arrow> _currentArrow;
    Point _arrowForce; // kept after a shot, so that a tap without a pull shoots the same way again
    /// This vector is added to the finger's position. If the child touches the screen behind the bow, the vector is 0.
    /// Otherwise it leads from the touched point to the string, because only a finger behind the bow can pull the
    /// string.
    Point _fromTouched;
    float _radius = 0;
    bool _clickBegan = false, _hasMoved = false, _launchesNextStep = false;

    DESCRIBE(BowController, Singleton<BowController>, _arrow, _arrowParent, _clickLimitPoint, _leftClampPoint,
             _rightClampPoint, _hint, _path, _requiredLaunchForce)
};

}
