// Components for a level list and for screens after winning and losing. The game uses the host's popups instead, but
// the schools' data may name these components.
#include "games/color_sort/game_manager.h"
#include "games/host/ui_controller.h"

namespace color_sort {

class HudHandler final : public Component {
    void LoseGame()
    {
        LoseMenu->Show();
        Hide();
    }
    Ref<Object> LoseMenu;

    DESCRIBE(HudHandler, Component, LoseMenu, LoseGame)
};

class WinMenuHandler final : public Component {
    void OnEnable() override { GameStore::Set("unlockedlevels" + std::to_string(*CURRENT_LEVEL + 1), 1); }
    void Next()
    {
        Time::Scale = 1;
        ++*CURRENT_LEVEL;
    }

    DESCRIBE(WinMenuHandler, Component, Next)
};

class LevelSelection final : public Component {
    void selectLevel(int number) { *CURRENT_LEVEL = number - 1; }
    void exitGame() { UIController::_uiController->GameQuit(); }

    DESCRIBE(LevelSelection, Component, selectLevel, exitGame)
};

COMPONENT(HudHandler);
COMPONENT(WinMenuHandler);
COMPONENT(LevelSelection);

}
