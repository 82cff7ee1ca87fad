// judge_courses FILE (in the data folder): prints a line for each course, with how many of 200 blind shots win, and the
// angle and power of one that also wins from a slightly unsteady hand. Power 0 means that there is none.
#include "trial.h"
#include <cstdio>

using namespace BilliardGolf;

static bool IsSure(const Trial& trial, Shot shot)
{
    return trial.Wins({shot.degrees - 0.6f, shot.power}) && trial.Wins({shot.degrees + 0.6f, shot.power}) &&
           trial.Wins({shot.degrees, shot.power * 0.95f});
}

static void Judge(const LevelData& level)
{
    constexpr int Shots = 200;
    const Trial trial(level);
    int wins = 0;
    Shot sure;
    for (int i = 0; i < Shots; ++i) {
        const Shot shot{360.0f * float(i) / Shots, 0.1f + 0.09f * float(i * 7 % 10)};
        if (!trial.Wins(shot))
            continue;
        ++wins;
        if ((sure.power == 0 || shot.power < sure.power) && IsSure(trial, shot))
            sure = shot;
    }
    std::printf("%d %.2f %.3f\n", wins, sure.degrees, sure.power);
}

int main(int count, char** words)
{
    if (count != 2)
        return 2;
    World::Frame(0);
    for (const LevelData& level : ReadLevels(words[1]))
        Judge(level);
    World::DestroyScene(true);
    return ErrorCount() > 0;
}
