#pragma once
#include "kinds.h"

namespace CueSports {

/// Asks who plays, and begins the match.
class UIMainMenu final : public Component {
public:
    void Play(GameMode mode); // bound to the buttons

private:
    DESCRIBE(UIMainMenu, Component, Play)
};

}
