#pragma once
#include <vector>

namespace FingerSoccer {

/// A tournament of eight teams, in which the loser of each match is out. It is kept in the child's store, so the child
/// can leave the game and go on later.
namespace Tournament {

constexpr int Over = 3; // the stage after the final
int Stage();            // how many matches the child has played
bool HasWonLastMatch();

// Before the child's first match, chooses the eight teams, and decides at random which of them play against each other.
// After each of the child's matches, decides at random who won the other matches of the same round.
void Update();
/// Returns the teams that are still in the tournament at this stage: 8 teams at stage 0, then 4, 2 and 1. If the
/// child's team is among them, it comes first.
std::vector<int> Teams(int stage);
void EnterAs(int team); // gives the child this team; call it after Update has chosen all teams
void RecordMatch(bool isWon);
// If the child has another match to play, prepares that match and returns true. If the child has lost a match or won
// the final, deletes the tournament and returns false. A child who has won the final also gets a prize.
bool GoOn();
void Reset();

}

}
