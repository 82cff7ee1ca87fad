#pragma once
#include "engine/scene/needed.h"
#include "engine/ui/image.h"
#include "games/kit/meters.h"

namespace adventure {

/// Shows the panels of a layout (a level), begins play, and at the end opens the popups that all games share. Put it on
/// the canvas that contains the panels.
class MenuManager final : public Component {
public:
    static inline Ref<MenuManager> Instance;

    void TurnController(bool show) { Controller->SetShown(show); }
    void TurnGUI(bool show);
    void OpenSaveMe(bool open); // shows or hides the panel on which the child can pay coins to go on
    void Gamefinish() { Start(Finishing()); }
    void GameOver();
    void Pause();
    void RestartGame();
    void NextLevel();
    void HomeScene();
    void ForceFinishLevel();

private:
    void OnCreate() override { Instance = this; }
    void OnStart() override;
    Routine StartGame(float time);
    Routine Finishing();

    Needed<Object> Startmenu, GUI, GameFinish, Controller, SaveMe, Loading, _passLevelButton;

    DESCRIBE(MenuManager, Component, Startmenu, GUI, GameFinish, Controller, SaveMe, Loading, _passLevelButton,
             TurnController, TurnGUI, OpenSaveMe, Pause, RestartGame, NextLevel, HomeScene, ForceFinishLevel)
};

/// Shows hearts, coins, darts, lives and the three scrolls.
class Menu_GUI final : public Component {
public:
    static Menu_GUI& Instance(); // works even while the object is hidden
    void ScrollCollectAnim(int ID);
    int ScrollsCollected() const;
    void FlyCoinFrom(Point place); // shows a coin that flies to the counter from this place in the world

private:
    void OnStart() override;
    void OnFrame() override;

    Needed<Tally> _coinText, _liveTxt;
    Needed<Text> _bulletText;
    Needed<Image> _playerHeadIcon;
    Needed<Hearts> _hearts;
    Needed<Object> _scrollGroup;
    std::vector<Ref<Object>> _stars;

    DESCRIBE(Menu_GUI, Component, _coinText, _liveTxt, _bulletText, _playerHeadIcon, _hearts, _scrollGroup, _stars)
};

/// Shows the key while the hero carries it.
class KeyUI final : public Component {
public:
    static inline Ref<KeyUI> Instance;
    void Get();
    void Used();

private:
    void OnEnable() override;

    DESCRIBE(KeyUI, Component)
};

/// Shows a warning sign before a fight with a boss or a group of enemies, and a check mark when such a group is beaten.
class GroupEnemySystemUI final : public Component {
public:
    static inline Ref<GroupEnemySystemUI> Instance;
    void ShowWarning(bool show) { _warning->SetShown(show); }
    void ShowClean();

private:
    void OnCreate() override { Instance = this; }
    Needed<Object> _warning, _clean;

    DESCRIBE(GroupEnemySystemUI, Component, _warning, _clean)
};

/// A label that stays over a place in the world.
class FloatingText final : public Component {
public:
    void SetText(std::string_view text, Colour color, Point worldPos);

private:
    void OnLateFrame() override;
    Needed<Text> _floatingText;
    Point _currentPos;

    DESCRIBE(FloatingText, Component, _floatingText)
};

struct FloatingTextParameter {
    std::string message = "MESSAGE"; // the key of the text to show
    Point localTextOffset{0, 1};
    Colour textColor{1, 0.92f, 0.016f, 1};
    DESCRIBE_RECORD(FloatingTextParameter, message, localTextOffset, textColor)
};

namespace FloatingTextManager {
void ShowText(const FloatingTextParameter& para, Point ownerPosition);
}

}
