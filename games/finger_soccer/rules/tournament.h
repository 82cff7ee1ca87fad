#pragma once
#include <vector>

namespace FingerSoccer {

/// A knock-out of eight teams. All of it is in the child's store, so it survives leaving the game.
namespace Tournament {

constexpr int Over = 3; // the stage after the final
int Stage();            // matches played
bool HasWonLastMatch();

void Update();                     // a new draw at stage 0, later the other results of the round just played
std::vector<int> Teams(int stage); // who has come so far: eight, four, two, one. The child's is first until it loses
void EnterAs(int team);            // the child has chosen its team after the draw
void RecordMatch(bool isWon);
bool GoOn(); // sets up the next match. No: there is none; the tournament is cleared, and a champion paid
void Reset();

}

}
