#pragma once
#include "engine/scene/needed.h"
#include "games/cue_sports/match/dependencies_container.h"

namespace engine {
class Image;
}

namespace CueSports {

/// The sign beside a player's name. The sign glows during the player's turn. It shows the face of a computer player,
/// and nothing for a child. In eight-ball, once it is decided which balls the player has to pot, the sign shows these
/// balls instead.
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
