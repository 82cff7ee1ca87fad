#pragma once
#include "backend/records/rewards.h"
#include "engine/core.h"

namespace engine {
class Text;
}
class ImageCache;

/// One of the three children with the most stars this month.
class TopStarsScorer final : public Component {
public:
    void SetData(const BackendResponse::AMonthLeaderboard& child);

private:
    Ref<ImageCache> _profileIcon;
    Ref<Text> _name;

    DESCRIBE(TopStarsScorer, Component, _profileIcon, _name)
};
