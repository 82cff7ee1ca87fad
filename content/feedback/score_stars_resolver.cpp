#include "content/feedback/score_stars_resolver.h"

int ScoreStarsResolver::StarsForScore(int score) { return score < 1 ? 0 : score <= 50 ? 1 : score <= 85 ? 2 : 3; }
