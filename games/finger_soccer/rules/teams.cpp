#include "teams.h"

namespace FingerSoccer {

constexpr TeamSettings Teams[] = {{7, 5, 3}, {5, 6, 5},  {4, 8, 2}, {3, 6, 6}, {9, 3, 2},  {3, 10, 3}, {5, 7, 4},
                                  {4, 9, 5}, {8, 3, 7},  {5, 6, 2}, {3, 9, 5}, {5, 6, 2},  {4, 8, 4},  {3, 6, 6},
                                  {9, 3, 2}, {3, 10, 3}, {5, 7, 4}, {4, 9, 5}, {8, 3, 7},  {5, 6, 2},  {3, 9, 5},
                                  {5, 6, 2}, {4, 8, 4},  {3, 6, 6}, {9, 3, 2}, {3, 10, 3}, {5, 7, 4},  {4, 9, 5},
                                  {8, 3, 7}, {5, 6, 2},  {3, 9, 5}, {4, 3, 5}};

constexpr int Units = 5;
constexpr struct {
    std::string_view _name;
    Point _places[Units];
} Formations[FormationManager::formations] = {
    {"1-2-2", {{-15, -0.75f}, {-10, 4.25f}, {-10, -5.75f}, {-4.5f, 1.25f}, {-4.5f, -2.75f}}},
    {"1-3-1", {{-14, -0.75f}, {-9.5f, -0.75f}, {-7, 2.75f}, {-7, -4.25f}, {-3, -0.75f}}},
    {"1-2-1-1", {{-15, -0.75f}, {-11, 2.75f}, {-11, -4.25f}, {-6, -0.75f}, {-3, -0.75f}}},
    {"1-4-0", {{-14, -0.75f}, {-11, 4.75f}, {-11, 1.25f}, {-11, -2.75f}, {-11, -6.25f}}},
    {"1-1-1-1-1", {{-15, -0.75f}, {-12.5f, 1.75f}, {-9, 3.75f}, {-5, 4.75f}, {-1.5f, 4.75f}}}};

static bool IsBelow(int index, size_t count) { return index >= 0 && size_t(index) < count; }

TeamSettings TeamsManager::getTeamSettings(int team)
{
    return IsBelow(team, std::size(Teams)) ? Teams[team] : TeamSettings{};
}

Point FormationManager::getPositionInFormation(int formation, int unit)
{
    return IsBelow(formation, formations) && IsBelow(unit, Units) ? Formations[formation]._places[unit] : Point{};
}

std::string_view FormationManager::getFormationString(int formation)
{
    return Formations[IsBelow(formation, formations) ? formation : 0]._name;
}

}
