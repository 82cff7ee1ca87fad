#pragma once

struct ScoreStarsResolver {
    static int StarsForScore(int score); // 0 to 100
};
