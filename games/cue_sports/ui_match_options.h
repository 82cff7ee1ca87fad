#pragma once
#include "engine/core.h"

namespace CueSports {

/// The buttons of the panel that a child opens during a match.
class UIMatchOptions final : public Component {
public:
    void RestartGame(); // bound to a button, and so is BackToMainMenu
    void BackToMainMenu();

private:
    DESCRIBE(UIMatchOptions, Component, RestartGame, BackToMainMenu)
};

}
