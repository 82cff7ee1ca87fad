#pragma once
#include "engine/sound/clip.h"
#include "games/host/base_game_behaviour.h"

namespace hill_driving {

/// Main component of the game: what a first start brings along, the way out of the menus, and what their buttons do.
class MenuTools final : public BaseGameBehaviour {
public:
    void Populate() override {}
    void StopGameTimeUp() override;
    void AskToLeave(); // from the menus: there is no result yet

    void SetTrue(Ref<Object> object); // shown
    void SetFalse(Ref<Object> object);
    void ToggleObject(Ref<Object> object);
    void OpenURL(std::string_view address);
    void OpenGooglePlay(std::string_view app);
    void RateAPP(std::string_view app) { OpenGooglePlay(app); }
    void Exit(); // of the whole app

private:
    void OnStart() override;
    void OnFrame() override;
    void OnDestroy() override;
    void GiveFirstThings();
    void AddCoins(int coins);

    int startScore = 0; // coins
    Clip clickSfx;
    Ref<Object> SplashPanel, LevelSelectionPanel;
    int _roads = 3;

    DESCRIBE(MenuTools, BaseGameBehaviour, startScore, clickSfx, SplashPanel, LevelSelectionPanel, _roads, AskToLeave,
             SetTrue, SetFalse, ToggleObject, OpenURL, OpenGooglePlay, RateAPP, Exit)
};

}
