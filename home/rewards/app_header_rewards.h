#pragma once
#include "engine/core.h"

namespace engine {
class Text;
}

/// The header's counter of stars. It changes when their celebration is over.
class AppHeaderRewards final : public Component {
public:
    void UpdateRewardsUI();

private:
    void OnStart() override;
    Ref<Object> _star;
    Ref<Text> _totalEarndStars;

    DESCRIBE(AppHeaderRewards, Component, _star, _totalEarndStars, UpdateRewardsUI)
};
