#pragma once
#include "ai_aim_settings.h"
#include "engine/scene/needed.h"
#include "games/cue_sports/match/player.h"

namespace CueSports {

/// The computer player. It pots a ball if it sees a way. Otherwise it hits the nearest one, or else shoots anywhere.
class AIOpponent final : public Player {
public:
    AIOpponent() { isAI = true; }
    void OnTurn() override;
    bool PottableBallAvailable() const;
    int NominateColourBallID() const; // -1 if there is none

    float _unsteadiness = 0; // degrees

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
