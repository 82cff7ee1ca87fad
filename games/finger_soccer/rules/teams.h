#pragma once
#include "engine/core.h"

namespace FingerSoccer {

struct TeamSettings {
    int _power = 3; // how hard the team shoots
    int _time = 3;  // extra seconds for a shot
    int _aim = 0;   // length of the aim arrow

    float PowerFactor() const { return float(_power) / 35 + 1; }
};

namespace TeamsManager {
TeamSettings getTeamSettings(int team);
}

namespace FormationManager {
constexpr int formations = 5;
Point getPositionInFormation(int formation, int unit); // for the left side; unit 0 is the goalkeeper
std::string_view getFormationString(int formation);
}

}
