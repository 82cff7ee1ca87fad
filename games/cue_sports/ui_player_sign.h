#pragma once
#include "dependencies_container.h"

namespace engine {
class Image;
}

namespace CueSports {

/// Beside a player's name: which balls are its own, and a light while it plays.
class UIPlayerSign final : public MatchPart {
private:
    void OnStart() override;
    void ShowTurn();
    bool isPlayerOne = true;
    Ref<Image> _balls;
    Ref<Object> _glow;
    DESCRIBE(UIPlayerSign, MatchPart, isPlayerOne, _balls, _glow)
};

}
