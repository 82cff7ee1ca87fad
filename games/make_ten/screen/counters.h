#pragma once
#include "engine/scene/needed.h"
#include "games/make_ten/rules/user_progress.h"

namespace engine {
class Text;
}

namespace make_ten {

/// Some values of the game are stored under names that begin with PREF_PREFIX, such as "MTPHighscore".
struct MTPConstant {
    static constexpr std::string_view PREF_PREFIX = "MTP";
    static inline int score = 0; // the score of the game that is being played
};

/// Shows the score of the running game.
class ScoreCounter : public Component {
protected:
    virtual void Publish(const GameStateMake10& state);
    Needed<engine::Text> label;

private:
    void OnStart() override;
    void FollowCurrentGame();
    UserProgress::GameState currentGameState;
    uint32_t _listening = 0;

    DESCRIBE(ScoreCounter, Component, label)
};

/// Shows the child's best score ever.
class TopScoreCounter final : public ScoreCounter {
private:
    void Publish(const GameStateMake10& state) override;

    DESCRIBE(TopScoreCounter, ScoreCounter)
};

class CoinsCounter final : public Component {
private:
    void OnStart() override;
    void Update();
    Needed<engine::Text> label;

    DESCRIBE(CoinsCounter, Component, label)
};

}
