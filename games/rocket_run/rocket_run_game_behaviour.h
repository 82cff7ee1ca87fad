#pragma once
#include "engine/scene/needed.h"
#include "games/host/game_adapter.h"

namespace engine {
class Graphic;
}

namespace rocket_run {

class Player;

/// Shows the rockets side by side, so that the child can choose one. The chosen rocket is marked.
class RocketSectionScreen final : public Component {
public:
    void OnPressRocket(int index);
    void OnPressStart() { _chosen.Raise(_selectedIndex); }

private:
    void OnEnable() override { OnPressRocket(0); }
    std::vector<Ref<Graphic>> _rocketButtons;
    int _selectedIndex = 0;
    Colour _alphaShade{1, 1, 1, 0.5f}, _alphaOne; // the tint of the chosen rocket, and that of all others
    Event<int> _chosen;

    DESCRIBE(RocketSectionScreen, Component, _rocketButtons, _alphaShade, _alphaOne, _chosen, OnPressRocket,
             OnPressStart)
};

/// Shows the splash screen, then the choice of a rocket, and then starts the game. After a restart, it begins with the
/// choice of a rocket.
class RocketRunGameBehaviour final : public GameAdapter {
public:
    GameResult Result() const override;
    void PopulateRocketSelectionUI();
    void InitiateGameSteps(int rocket);
    void StopGameTimeUp() override;

private:
    void OnStart() override;
    int HeaderScore() const override;
    void LeaveFromPlay() override { GameQuit(); }

    Needed<Object> _splashUI;
    Needed<RocketSectionScreen> _rocketSelectionScreen;
    Needed<Player> _player;

    DESCRIBE(RocketRunGameBehaviour, GameAdapter, _splashUI, _rocketSelectionScreen, _player, PopulateRocketSelectionUI,
             InitiateGameSteps)
};

}
