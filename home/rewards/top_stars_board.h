#pragma once
#include "backend/records/rewards.h"
#include "engine/core.h"
#include "engine/scene/needed.h"

namespace engine {
class Text;
}
class TopStarsScorer;

/// The board with the three children who have the most stars this month. It floats over the list of work.
class TopStarsBoard final : public Component {
public:
    /// Shows these children. Pass them in order, the best first. If there are none, hides the board.
    void ShowBest(const std::vector<BackendResponse::AMonthLeaderboard>& children);

private:
    std::vector<Ref<TopStarsScorer>> _badgeHolders; // the places for gold, silver and bronze
    Needed<Text> _currentMonthName;
    std::vector<std::string> _allMonths;

    DESCRIBE(TopStarsBoard, Component, _badgeHolders, _currentMonthName, _allMonths)
};
