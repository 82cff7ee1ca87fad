#pragma once
#include "games/cue_sports/match/dependencies_container.h"

namespace CueSports {

/// The marked place of one ball on the table. If the ball comes back after it was potted, it is put here.
class RespotPoint final : public Component {
public:
    int ballID = 0;
    /// If a ball's own place is taken, the ball gets the free place with the lowest placementPriority.
    int placementPriority = 0;

    DESCRIBE(RespotPoint, Component, ballID, placementPriority)
};

/// Puts potted balls back on the marked places (see RespotPoint). If all marked places are taken, a ball is put near
/// its own marked place.
class RespotController final : public MatchPart {
public:
    using Balls = std::vector<Ref<GenericBallBehaviour>>;
    void StartReplace(Balls balls);
    void SetPoints(std::vector<Ref<RespotPoint>> points) { respotPoints = std::move(points); }
    Event<> OnRespotComplete; // raised shortly after StartReplace has returned, even if there was no ball to put back

private:
    Routine Replace(Balls balls);
    const RespotPoint* OwnPoint(const GenericBallBehaviour& ball) const;
    Point3 PlaceNear(const GenericBallBehaviour& ball) const;

    std::vector<Ref<RespotPoint>> respotPoints;

    DESCRIBE(RespotController, MatchPart, respotPoints)
};

/// Remembers where the balls were, so that a shot can be played again.
class RetakeController final : public MatchPart {
public:
    using Balls = std::vector<Ref<GenericBallBehaviour>>;
    void RecordPositions(const Balls& balls);
    void ReplaceBalls(const Balls& balls); // puts these balls back to their recorded places

private:
    std::vector<std::pair<Ref<GenericBallBehaviour>, Point3>> recordedPositions;
    DESCRIBE(RetakeController, MatchPart)
};

}
