#pragma once
#include "ai_aim_settings.h"
#include "engine/scene/needed.h"
#include "games/cue_sports/match/player.h"

namespace CueSports {

/// The computer player. It pots a ball if it finds a way to do so. Otherwise it shoots at the nearest ball that it can
/// hit. If there is none, it shoots anywhere.
class AIOpponent final : public Player {
public:
    AIOpponent() { isAI = true; }
    void OnTurn() override;
    bool PottableBallAvailable() const;
    int NominateColourBallID() const; // chooses the next colour in snooker; -1 if none is left

    float _unsteadiness = 0; // degrees by which it may miss its aim

private:
    using Balls = std::vector<PotSearch::Ball>;

    void OnStart() override;
    Routine PlaceFreeBall();
    Point3 FirstPlaceToTry() const;
    void TakeShot();
    void SetShotPower(Point3 toPosition, float fullPowerDistance) const;
    void ShootAt(Point3 place) const;

    PotSearch Look() const;
    Balls NearestFirst(Function<bool(const GenericBallBehaviour&)> isWanted) const;
    Balls GetMyTypeBallsBasedOnDistanceList() const;

    Needed<AIAimSettings> aimSettings;
    float powerCharacteristicsPotting = 0, powerCharacteristicsNoPot = 0;

    DESCRIBE(AIOpponent, Player, aimSettings)
};

}
