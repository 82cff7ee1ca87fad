#pragma once
#include "engine/scene/needed.h"
#include "games/host/game_adapter.h"

namespace engine {
class Graphic;
}

namespace rocket_run {

class Player;

/// The rockets side by side, of which one is marked.
class RocketSectionScreen final : public Component {
public:
    void OnPressRocket(int index);
    void OnPressStart() { _chosen.Raise(_selectedIndex); }

private:
    void OnEnable() override { OnPressRocket(0); }
    std::vector<Ref<Graphic>> _rocketButtons;
    int _selectedIndex = 0;
    Colour _alphaShade{1, 1, 1, 0.5f}, _alphaOne; // tints of the chosen rocket and of the others
    Event<int> _chosen;

    DESCRIBE(RocketSectionScreen, Component, _rocketButtons, _alphaShade, _alphaOne, _chosen, OnPressRocket,
             OnPressStart)
};

/// The splash, the choice of a rocket, then the game. A restart begins with the choice.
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
