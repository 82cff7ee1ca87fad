#pragma once
#include "engine/scene/needed.h"
#include "engine/text/text.h"

/// Shows and says the name and the goal of a game. Both texts are in the game's line in assets/words/games.tsv. Part of
/// assets/Games/Kit/Splash.json.
class GameSplash final : public Component {
public:
    void SayAgain() const;

private:
    /// Gives the AudioController the clip that says both texts. This clip can be played again if a child gets stuck.
    /// This isn't done in OnStart, because OnStart isn't called after a restart, when the splash isn't shown.
    void OnCreate() override;
    void OnStart() override;
    std::string _game; // the game's name in games.tsv, such as "HappyStack"
    Needed<Text> _name, _goal;

    DESCRIBE(GameSplash, Component, _game, _name, _goal, SayAgain)
};
