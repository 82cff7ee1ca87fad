#pragma once
#include "engine/core.h"

namespace CueSports {

/// On the panel that a child opens during a match.
class UIMatchOptions final : public Component {
public:
    void RestartGame(); // these are bound to the buttons
    void BackToMainMenu();

private:
    DESCRIBE(UIMatchOptions, Component, RestartGame, BackToMainMenu)
};

}
