#pragma once
#include "engine/scene/needed.h"
#include "games/cue_sports/match/dependencies_container.h"

namespace engine {
class Image;
}

namespace CueSports {

/// The sign beside a player's name. The sign glows during the player's turn. It shows the face of a computer player,
/// and nothing for a child. In eight-ball, this changes as soon as each side has its kind of balls: from then on, the
/// sign shows the balls that the player has to pot.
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
