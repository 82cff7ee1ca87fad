#pragma once
#include "content/activity/hud_score.h"

/// Base of the word games' control panels. Each game's own panel adds its buttons.
class GameControls : public Component {
public:
    Ref<HudScore> _hudScore;

    DESCRIBE(GameControls, Component, _hudScore)
};
