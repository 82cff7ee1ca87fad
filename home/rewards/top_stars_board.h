#pragma once
#include "backend/records/rewards.h"
#include "engine/core.h"
#include "engine/scene/needed.h"

namespace engine {
class Text;
}
class TopStarsScorer;

/// The month's best three children. The board floats over the list of work.
class TopStarsBoard final : public Component {
public:
    /// Best first. It hides if there is nobody yet.
    void ShowBest(const std::vector<BackendResponse::AMonthLeaderboard>& children);

private:
    std::vector<Ref<TopStarsScorer>> _badgeHolders; // gold, silver, bronze
    Needed<Text> _currentMonthName;
    std::vector<std::string> _allMonths;

    DESCRIBE(TopStarsBoard, Component, _badgeHolders, _currentMonthName, _allMonths)
};
