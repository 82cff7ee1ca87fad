#pragma once
#include "engine/scene/needed.h"
#include "games/cue_sports/match/dependencies_container.h"
#include "games/cue_sports/table/kinds.h"

namespace engine {
class Button;
}

namespace CueSports {

/// Lets the player choose where the cue hits the white ball, for one shot.
class UISpinController final : public MatchPart {
public:
    void Choose(SpinType spin); // called by the five buttons
    void ResetSpin() { Choose(SpinType::None); }
    void ToggleSpinControls(bool usable);

private:
    void OnStart() override;
    std::vector<Ref<Button>> buttons;
    Needed<Object> imgHitPoint;
    float HitPointOffsetValue = 50; // how far the mark for a spin is from the ball's middle
    DESCRIBE(UISpinController, MatchPart, buttons, imgHitPoint, HitPointOffsetValue, Choose)
};

}
