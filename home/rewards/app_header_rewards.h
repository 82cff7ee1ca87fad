#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"

namespace engine {
class Text;
}

/// Shows in the header how many stars the child has. New stars are only added after they were celebrated.
class AppHeaderRewards final : public Component {
public:
    void UpdateRewardsUI();

private:
    void OnStart() override;
    Ref<Object> _star;
    Needed<Text> _totalEarndStars;

    DESCRIBE(AppHeaderRewards, Component, _star, _totalEarndStars, UpdateRewardsUI)
};
