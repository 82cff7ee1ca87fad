#pragma once
#include "content/activity/hud_score.h"

/// The control panel of a game-like template, as far as its base knows it. The games' own panels add their buttons.
class GameControls : public Component {
public:
    Ref<HudScore> _hudScore;

    DESCRIBE(GameControls, Component, _hudScore)
};
