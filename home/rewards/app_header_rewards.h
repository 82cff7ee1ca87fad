#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"

namespace engine {
class Text;
}

/// The number of stars in the header. New stars are added when their celebration is over.
class AppHeaderRewards final : public Component {
public:
    void UpdateRewardsUI();

private:
    void OnStart() override;
    Ref<Object> _star;
    Needed<Text> _totalEarndStars;

    DESCRIBE(AppHeaderRewards, Component, _star, _totalEarndStars, UpdateRewardsUI)
};
