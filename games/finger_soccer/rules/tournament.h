#pragma once
#include <vector>

namespace FingerSoccer {

/// A knock-out of eight teams. All of it is in the child's store, so it survives leaving the game.
namespace Tournament {

constexpr int Over = 3; // the stage after the final
int Stage();            // matches played
bool HasWonLastMatch();

void Update();                     // at stage 0 draws the teams by lot, later the other results of the last round
std::vector<int> Teams(int stage); // the eight, four, two or one still in it; the child's is first until it loses
void EnterAs(int team);            // gives the child this team, which it has chosen after the draw
void RecordMatch(bool isWon);
bool GoOn(); // sets up the next match. False if there is none: then the tournament is cleared, and a champion paid
void Reset();

}

}
