#pragma once
#include "backend/records/rewards.h"
#include "engine/core.h"
#include "engine/scene/needed.h"

namespace engine {
class Text;
}
class ImageCache;

/// Shows one of the three children with the most stars this month.
class TopStarsScorer final : public Component {
public:
    void SetData(const BackendResponse::AMonthLeaderboard& child);

private:
    Needed<ImageCache> _profileIcon;
    Needed<Text> _name;

    DESCRIBE(TopStarsScorer, Component, _profileIcon, _name)
};
