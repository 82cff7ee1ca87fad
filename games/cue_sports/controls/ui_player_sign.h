#pragma once
#include "engine/scene/needed.h"
#include "games/cue_sports/match/dependencies_container.h"

namespace engine {
class Image;
}

namespace CueSports {

/// The sign beside a player's name: which balls it has to pot, or else its face, and a light during its turn.
class UIPlayerSign final : public MatchPart {
private:
    void OnStart() override;
    void ShowTurn();
    bool isPlayerOne = true;
    Needed<Image> _balls;
    Ref<Object> _glow;
    DESCRIBE(UIPlayerSign, MatchPart, isPlayerOne, _balls, _glow)
};

}
