#pragma once
#include "engine/scene/needed.h"
#include "games/make_ten/rules/boosters.h"
#include "games/make_ten/rules/last_chance.h"

namespace engine {
class Button;
}

namespace make_ten {

class BoosterButton;
class BoostersPanel;
class GameController_Make10;
class GameOverAds;
class MonetizeButton;

/// Describes one board that the child can choose: its price, its boosters and so on. Each board has such a description
/// in a JSON file of its own (a data asset).
class GamePreset final : public Component {
public:
    make_ten::Price price;
    Needed<Object> game; // the board; the child's progress on it is saved under the name of this object
    make_ten::LastChance lastChance;
    bool canBuyBoosters = true;
    BoosterConfigList boosterConfigList;

private:
    DESCRIBE(GamePreset, Component, price, game, lastChance, canBuyBoosters, boosterConfigList)
};

/// The play screen: shows one of the boards with its boosters, and says how a game ended.
class GameSelector final : public Component {
public:
    void OnNextClick() { Turn(1); }
    void OnPreviousClick() { Turn(-1); }
    void AskToRestart();
    void Restart(); // begins another game on the same board
    // If `isPause` is true, stops the game and makes the board small, so that there is room for a menu. If `isPause` is
    // false, the game goes on.
    void MinimizeCurrentGame(bool isPause);
    void OnBoosterDeselected();

private:
    void OnCreate() override;
    void Turn(int steps);
    void UpdateCurrentGame();
    void UpdateBoosters();
    void OnBoosterSelected(const BoosterPreset& booster, bool isOwned);
    void OnGamePurchased();
    void OnGameOver();
    void ShowGameOver();
    void OnLastChance();
    void LetBoostersBeUsed(bool usable);

    const GamePreset& Preset() const { return *gamePresetsList.at(size_t(currentGameIndex)); }
    std::string GameName() const { return std::string(Preset().game->NameText()); }
    bool IsUnlocked() const;

    std::vector<Ref<GamePreset>> gamePresetsList;
    int currentGameIndex = 0;
    Ref<GameController_Make10> currentGame;
    Ref<Object> _gameParent;
    bool _hadLastChance = false; // true after the offer to continue a lost game; each game has only one such offer

    Needed<Object> navigation;
    Needed<Object> _toggle;
    Ref<Object> togglesParent;
    std::vector<Ref<Object>> toggles;
    Needed<MonetizeButton> monetizeButton;
    Ref<Object> _lockedSign; // shown over a board that the child must buy first; contains monetizeButton
    Needed<Object> fieldBlocker;
    Needed<GameOverAds> gameOver;

    Needed<Object> _boosterButton;
    Ref<Object> boostersParent;
    Needed<Object> boostersBlocker;
    Needed<BoostersPanel> boostersPanel;
    std::vector<Ref<BoosterButton>> boosters;

    DESCRIBE(GameSelector, Component, gamePresetsList, _gameParent, navigation, _toggle, togglesParent, monetizeButton,
             _lockedSign, fieldBlocker, gameOver, _boosterButton, boostersParent, boostersBlocker, boostersPanel,
             OnNextClick, OnPreviousClick, AskToRestart, Restart, MinimizeCurrentGame, OnBoosterDeselected)
};

}
