#include "engine/device/device.h"
#include "engine/scene/needed.h"
#include "games/host/game_launcher.h"
#include "games/kit/levels.h"
#include "games/shoot_theball/level_manager.h"

namespace shoot_theball {

class shoottheballsplash final : public GameLauncher {
public:
    void LoadLevel()
    {
        StartGame(UIController::Headers::GamePlay);
        RestartLevel();
    }

private:
    LaunchRules Rules() const override
    {
        return {._prefix = "STB", ._firstInput = FirstInput::Touch, ._highest = Highest::Coins};
    }
    void OnClickStart() override
    {
        MainMenu->Hide();
        LevelSelection->Show();
    }
    void OnRestart() override { LoadLevel(); }
    void RestartLevel() override { LevelParent->Child(size_t(*CURRENT_LEVEL)).Show(); }

    Needed<Object> LevelParent, LevelSelection, MainMenu;
    DESCRIBE(shoottheballsplash, GameLauncher, LevelParent, LevelSelection, MainMenu)
};

/// The button of a level, for an object with a LevelTile. The level's number is the object's place among its siblings.
class STB_Levels final : public Component {
    void OnStart() override
    {
        const int level = Owner().Index();
        Get<LevelTile>()->SetUp(level + 1, level > HighestLevel() ? LevelTile::Locked : level < HighestLevel());
        _stars->Hide();
        _passed->SetShown(level < HighestLevel());
    }
    void OnClick()
    {
        *CURRENT_LEVEL = Owner().Index();
        Owner().GetAbove<shoottheballsplash>()->LoadLevel();
    }

    Needed<Object> _stars, _passed;
    DESCRIBE(STB_Levels, Component, _stars, _passed, OnClick)
};

/// What the buttons of the game's own menu do.
class MenuManager final : public Component {
    void OnStart() override
    {
        Device::SetAwake(true);
        Time::Scale = 1;
    }
    void WebPage(std::string address) { Device::OpenAddress(address); }
    void QuitGame()
    {
        UIController::_uiController->OnQuitFunctions();
        UIController::_uiController->GameFinish(HighestLevel(), HighestLevel());
    }

    DESCRIBE(MenuManager, Component, WebPage, QuitGame)
};

COMPONENT(MenuManager);
COMPONENT(shoottheballsplash);
COMPONENT(STB_Levels);

}
