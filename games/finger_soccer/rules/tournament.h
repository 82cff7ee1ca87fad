#pragma once
#include <vector>

namespace FingerSoccer {

/// A knock-out of eight teams. All of it is in the child's store, so it survives leaving the game.
namespace Tournament {

constexpr int Over = 3; // the stage after the final
int Stage();            // matches played
bool HasWonLastMatch();

void Update(); // at stage 0 chooses the teams at random, later the results of the other matches in the last round
std::vector<int> Teams(int stage); // the eight, four, two or one still in it; the child's is first until it loses
void EnterAs(int team);            // gives the child this team; call it after Update has chosen all teams
void RecordMatch(bool isWon);
bool GoOn(); // sets up the next match. If there is none, pays a champion, clears the tournament and returns false
void Reset();

}

}
