#pragma once
#include "games/cue_sports/match/dependencies_container.h"

namespace CueSports {

/// A marked place on the table, to which one of the balls belongs.
class RespotPoint final : public Component {
public:
    int ballID = 0;
    int placementPriority = 0; // a ball whose own place is taken gets the free place with the lowest value

    DESCRIBE(RespotPoint, Component, ballID, placementPriority)
};

/// Puts potted balls back where they belong, or as near to that place as the other balls allow.
class RespotController final : public MatchPart {
public:
    using Balls = std::vector<Ref<GenericBallBehaviour>>;
    void StartReplace(Balls balls);
    void SetPoints(std::vector<Ref<RespotPoint>> points) { respotPoints = std::move(points); }
    Event<> OnRespotComplete; // never raised before the next physics step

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
