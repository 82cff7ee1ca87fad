#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"

namespace engine {
class Text;
}

/// The header's counter of stars. It changes when the celebration of new ones is over.
class AppHeaderRewards final : public Component {
public:
    void UpdateRewardsUI();

private:
    void OnStart() override;
    Ref<Object> _star;
    Needed<Text> _totalEarndStars;

    DESCRIBE(AppHeaderRewards, Component, _star, _totalEarndStars, UpdateRewardsUI)
};
