#pragma once
#include "dependencies_container.h"
#include "engine/scene/needed.h"

namespace engine {
class Line;
}

namespace CueSports {

/// Shows where a shot would go. A line leads from the cue ball to the first thing that it would hit. If that is a ball,
/// a second line shows where this ball would go. Put this on an object that is at the cue ball and faces in the
/// direction of the shot.
class AimLineController final : public MatchPart {
public:
    void LookAt(Point3 place);
    void TurnBy(float degrees); // clockwise, seen from above
    void MakeAimLine();
    void DeactivateLine();

    Point3 Forward() const;
    Point3 Right() const;

private:
    void OnStart() override;
    void ShowLine();
    void ShowGuide(const Object& ball, Point3 hit);

    Needed<Line> lineRenderer;
    Needed<Line> lineRendererBallToMat;
    Needed<Object> aimBallObject; // a pale ball at the place where the cue ball will be when it hits another ball
    Point3 _from, _to;
    float _dashesMoved = 0;

    DESCRIBE(AimLineController, MatchPart, lineRenderer, lineRendererBallToMat, aimBallObject)
};

}
