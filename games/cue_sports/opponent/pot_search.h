#pragma once
#include "engine/core.h"
#include <optional>

namespace CueSports {

/// A way to pot a ball.
struct PotPosition {
    /// How far the aim is turned away from the ball's middle, in steps of PotSearch::_degreesInAStep.
    int RotationsStepsRequired = 0;
    Point3 LookAtPosition;
    Point3 ShotPowerPosition; // the opening of the pocket; its distance from the cue ball decides how hard to shoot
    float CueBallToObjectDistance = 0;
    float CueBallToPocketDistance = 0;
    int BallID = 0;
};
using Pots = std::vector<PotPosition>; // at most one for each pocket, in the order in which they were found

/// Finds shots for a computer player. The search turns the aim step by step across a ball, and calculates where that
/// ball would go. It works in two dimensions, so that thousands of steps take less than a frame.
struct PotSearch {
    struct Ball {
        int _id = 0;
        Point3 _place;
    };
    /// The place in the opening of a pocket at which balls are aimed.
    struct Guide {
        Point3 _place;
        Point3 _inwards; // straight into the pocket
        float _radius = 0;
        float _widest = 0; // degrees from _inwards; at a wider angle the ball hits the cushion
    };

    /// Returns at most one shot for each pocket: the first one found. The balls are tried in the order of `wanted`.
    Pots GetPotentialPots(const std::vector<Ball>& wanted) const;
    std::optional<Point3> TryHitting(const Ball& ball) const; // returns where to aim; empty if the ball is hidden

    Point3 _cueBall;
    std::vector<Ball> _balls; // all but the cue ball
    std::vector<Guide> _guides;
    int _steps = 0; // the number of steps that the aim is turned to each side
    float _degreesInAStep = 0;

private:
    Point3 Facing(const Ball& ball, int step, bool clockWise) const;
    void TryFindingPottingAngleForBall(Pots& pots, const Ball& ball, bool clockWise) const;
    const Guide* GuideAlong(const Ball& ball, Point3 way) const;
    bool IsClear(Point3 from, Point3 way, float length, const Ball& but) const;
};

}
