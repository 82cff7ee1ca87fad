#pragma once
#include "dependencies_container.h"

namespace CueSports {

/// Sometimes, for example after a foul, the player may put the cue ball wherever there is room. This object marks the
/// place, and is only shown until the ball has been placed. Here, "free ball" means a cue ball that may be placed. In
/// the rules of snooker, a free ball is something else.
class FreeBallController final : public MatchPart {
public:
    void ActivateFreeBall();
    void DeActivateFreeBall(); // puts the ball at the marked place, and doesn't check whether there is room
    bool TryPlaceBall();       // puts the ball at the marked place; returns false if there is no room
    void PositionBallGuide(Point3 position);

    bool FreeBallIsActive = false;
    bool UsePlacementAreaColliders = false; // true: the ball may only be put into the placementArea
    Event<> OnFreeBallPlaced;

private:
    void OnFrame() override;
    bool IsAllowed(Point3 place) const;
    bool IsInArea(Point3 place) const;
    void Tint(bool isAllowed);
    void ActivateBallAimGuideColliders(bool activate);

    Ref<Object> placementArea; // the "D" of a snooker table: a half circle whose round side faces higher x
    float _areaRadius = 0;
    Point3 _home{-0.555f, 0, 0}; // where a potted cue ball comes back
    Colour _allowed, _notAllowed;

    DESCRIBE(FreeBallController, MatchPart, placementArea, _areaRadius, _home, _allowed, _notAllowed)
};

}
