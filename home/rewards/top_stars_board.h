#pragma once
#include "backend/records/rewards.h"
#include "engine/core.h"
#include "engine/scene/needed.h"

namespace engine {
class Text;
}
class TopStarsScorer;

/// The month's best three children, in front of a list. The list ends above them as long as they show.
class TopStarsBoard final : public Component {
public:
    /// Best first. It hides if there is nobody yet.
    void ShowBest(const std::vector<BackendResponse::AMonthLeaderboard>& children);

private:
    void OnEnable() override { RaiseList(_room); }
    void OnDisable() override { RaiseList(-_room); }
    void RaiseList(float by);

    std::vector<Ref<TopStarsScorer>> _badgeHolders; // gold, silver, bronze
    Needed<Text> _currentMonthName;
    std::vector<std::string> _allMonths;
    Ref<Object> _listView; // as high as its parent
    float _room = 0;

    DESCRIBE(TopStarsBoard, Component, _badgeHolders, _currentMonthName, _allMonths, _listView, _room)
};
