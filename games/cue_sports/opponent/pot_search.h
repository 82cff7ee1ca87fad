#pragma once
#include "engine/core.h"
#include <optional>

namespace CueSports {

/// A way to pot a ball.
struct PotPosition {
    int RotationsStepsRequired = 0; // away from the ball's middle
    Point3 LookAtPosition;
    Point3 ShotPowerPosition; // the pocket's guide
    float CueBallToObjectDistance = 0;
    float CueBallToPocketDistance = 0;
    int BallID = 0;
};
using Pots = std::vector<PotPosition>; // one for each pocket at most, in the order found

/// The table as a computer player sees it. It turns its aim step by step across a ball, and looks where that would go.
/// All is reckoned on the flat, so that thousands of steps take less than a frame.
struct PotSearch {
    struct Ball {
        int _id = 0;
        Point3 _place;
    };
    /// The spot in a pocket's mouth that balls are sent to.
    struct Guide {
        Point3 _place;
        Point3 _inwards; // straight into the pocket
        float _radius = 0;
        float _widest = 0; // degrees from there; a ball that comes more aslant meets the cushion
    };

    Pots GetPotentialPots(const std::vector<Ball>& wanted) const; // earlier ones win a pocket
    std::optional<Point3> TryHitting(const Ball& ball) const;     // where to aim; none: it is hidden

    Point3 _cueBall;
    std::vector<Ball> _balls; // all others
    std::vector<Guide> _guides;
    int _steps = 0; // to each side
    float _degreesInAStep = 0;

private:
    Point3 Facing(const Ball& ball, int step, bool clockWise) const;
    void TryFindingPottingAngleForBall(Pots& pots, const Ball& ball, bool clockWise) const;
    const Guide* GuideAlong(const Ball& ball, Point3 way) const;
    bool IsClear(Point3 from, Point3 way, float length, const Ball& but) const;
};

}
