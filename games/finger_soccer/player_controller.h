#pragma once
#include "disc.h"
#include "engine/scene/needed.h"

namespace FingerSoccer {

Point FingerOnField();

/// A child's disc. When it is pulled back and let go, it shoots the other way.
class playerController final : public Disc {
public:
    bool IsJustTouched() const; // true if a finger has just come down, nearer to this disc than to others of its team

private:
    void OnFrame() override;
    void ShowAim(Point pull) const;
    void Shoot(Point pull);

    Needed<Object> aimDisplay, arrowPlane, shootCircle, aimArrow, helperBegin, helperEnd;
    float reach = 2; // how near to the disc a touch must be; small fingers often miss the disc itself
    bool _isHeld = false;

    DESCRIBE(playerController, Disc, aimDisplay, arrowPlane, shootCircle, aimArrow, helperBegin, helperEnd, reach)
};

}
