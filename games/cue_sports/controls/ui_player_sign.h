#pragma once
#include "engine/scene/needed.h"
#include "games/cue_sports/match/dependencies_container.h"

namespace engine {
class Image;
}

namespace CueSports {

/// The sign beside a player's name, which glows during the player's turn. In eight-ball, it shows which balls the
/// player has to pot, once this is decided. Otherwise it shows the face of a computer player, and nothing for a child.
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
