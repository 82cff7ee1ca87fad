#pragma once

struct ScoreStarsResolver {
    static int StarsForScore(int score); // `score` is from 0 to 100
};
