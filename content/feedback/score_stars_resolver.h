#pragma once

struct ScoreStarsResolver {
    static int StarsForScore(int score); // returns 0 to 3 stars; `score` is a percentage
};
