#pragma once
#include "engine/core.h"

namespace CueSports {

/// The buttons of the panel that a child opens during a match.
class UIMatchOptions final : public Component {
public:
    // The buttons call these two functions.
    void RestartGame();
    void BackToMainMenu();

private:
    DESCRIBE(UIMatchOptions, Component, RestartGame, BackToMainMenu)
};

}
