#pragma once
#include "engine/scene/needed.h"
#include "engine/sound/clip.h"
#include "games/host/game_adapter.h"

namespace hill_driving {

/// Main component of the game: what a first start brings along, and what the menus' buttons do.
class MenuTools final : public GameAdapter {
public:
    GameResult Result() const override; // the furthest checkpoint of the road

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
    void GiveFirstThings();
    void AddCoins(int coins);

    int startScore = 0; // coins
    Clip clickSfx;
    Needed<Object> SplashPanel, LevelSelectionPanel;

    DESCRIBE(MenuTools, GameAdapter, startScore, clickSfx, SplashPanel, LevelSelectionPanel, SetTrue, SetFalse,
             ToggleObject, OpenURL, OpenGooglePlay, RateAPP, Exit)
};

}
