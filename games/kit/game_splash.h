#pragma once
#include "engine/scene/needed.h"
#include "engine/text/text.h"

/// Writes and says the name and the goal that games.tsv has for a game. On Games/Kit/Splash.
class GameSplash final : public Component {
public:
    void SayAgain() const;

private:
    void OnCreate() override; // after a restart it never shows
    void OnStart() override;
    std::string _game; // "HappyStack"
    Needed<Text> _name, _goal;

    DESCRIBE(GameSplash, Component, _game, _name, _goal, SayAgain)
};
