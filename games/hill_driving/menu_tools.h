#pragma once
#include "engine/scene/needed.h"
#include "engine/sound/clip.h"
#include "games/host/game_adapter.h"

namespace hill_driving {

/// Main component of the game. Gives a new child the first coins, car and road. The menus' buttons call its functions.
class MenuTools final : public GameAdapter {
public:
    // Returns how far the child has come, not how many coins the child has. GameResult::_coins is the number of the
    // furthest checkpoint that the child has reached on the current road, such as 1500.
    GameResult Result() const override;

    void SetTrue(Ref<Object> object); // shows the object; SetFalse hides it
    void SetFalse(Ref<Object> object);
    void ToggleObject(Ref<Object> object);
    void OpenURL(std::string_view address);
    void OpenGooglePlay(std::string_view app);
    void RateAPP(std::string_view app) { OpenGooglePlay(app); }
    void Exit(); // quits the whole app

private:
    void OnStart() override;
    void OnFrame() override;
    void GiveFirstThings();
    void AddCoins(int coins);

    int startScore = 0; // coins for a new child
    Clip clickSfx;
    Needed<Object> SplashPanel, LevelSelectionPanel;

    DESCRIBE(MenuTools, GameAdapter, startScore, clickSfx, SplashPanel, LevelSelectionPanel, SetTrue, SetFalse,
             ToggleObject, OpenURL, OpenGooglePlay, RateAPP, Exit)
};

}
