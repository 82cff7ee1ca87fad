// Usage: judge_courses FILE, with a file in the data folder. For each course, the program tries 200 shots in all
// directions. Then it prints how many of them win, and the angle and power of a safe shot. A safe shot still wins if
// its angle or power is slightly wrong. Power 0 means that no shot is safe.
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
