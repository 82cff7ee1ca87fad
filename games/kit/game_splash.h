#pragma once
#include "engine/scene/needed.h"
#include "engine/text/text.h"

/// Shows and says a game's name and goal, which are in its games.tsv. Part of assets/Games/Kit/Splash.json.
class GameSplash final : public Component {
public:
    void SayAgain() const;

private:
    void OnCreate() override; // OnStart is too late: it never runs after a restart, which skips the splash
    void OnStart() override;
    std::string _game; // "HappyStack"
    Needed<Text> _name, _goal;

    DESCRIBE(GameSplash, Component, _game, _name, _goal, SayAgain)
};
