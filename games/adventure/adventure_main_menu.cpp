#include "engine/scene/needed.h"
#include "games/adventure/base/global_value.h"
#include "games/host/game_launcher.h"
#include "shell/screens/ui_manager.h"

namespace adventure {

using namespace AdventureConstant;

/// Starts the game. The school server stores how many layouts (levels) the child has finished. The game begins with the
/// next layout.
class AdventureMainMenu final : public GameLauncher {
    LaunchRules Rules() const override
    {
        return {._prefix = "Adventure",
                ._firstInput = FirstInput::Touch,
                ._level = &*CURRENT_LEVEL,
                ._stepsBack = true,
                ._coins = &*safeCoins};
    }

    void SetPref() override
    {
        GameLauncher::SetPref();
        GlobalValue::LevelHighest.Set(1);
        GameStore::Set(GameConstants::KeyOfGame(GameConstants::TUTORIAL), 1);
    }

    void TakeFromHost() override
    {
        GameLauncher::TakeFromHost();
        ++*CURRENT_LEVEL;
    }

    void OnClickStart() override
    {
        if (*CURRENT_LEVEL > 1)
            return BeginPlay();
        UIManager::DestroyAllUIs();
        Find("Splash")->Hide();
        _story->Show();
    }

    void StartAt(int level) override
    {
        *CURRENT_LEVEL = level + 1;
        BeginPlay();
    }
    void OnRestart() override { BeginPlay(); }

    void BeginPlay()
    {
        _story->Hide();
        *coins = *safeCoins;
        GameLauncher::OnClickStart();
    }

    Needed<Object> _story; // told before the first layout

    DESCRIBE(AdventureMainMenu, GameLauncher, _story, BeginPlay)
};
COMPONENT(AdventureMainMenu);

}
