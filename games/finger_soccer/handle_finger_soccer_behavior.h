#pragma once
#include "games/host/game_adapter.h"

namespace FingerSoccer {

/// The main component of the game. It shows one menu at a time, or a match. Each match that the child wins against the
/// computer is worth 100 coins.
class HandleFingerSoccerBehavior final : public GameAdapter {
public:
    void LoadSplash() { ShowOnly(Splash.Get()); }
    void LoadModeSelection() { ShowOnly(ModeSelection.Get()); }
    void LoadSetupPanel() { ShowOnly(SetupPanel.Get()); }
    void LoadTournament() { ShowOnly(TournamentPanel.Get()); }
    void LoadCoinScreen() { ShowOnly(CoinPanel.Get()); }
    void LoadGameplay();
    void RestartGame() { LoadGameplay(); }
    void GoBacktoMenu();
    void ExitGame(int score);

    void AddWin();
    GameResult Result() const override;
    Picture FlagOf(int team) const;

    std::vector<Picture> availableFlags, availableFields;
    static inline Ref<HandleFingerSoccerBehavior> instance;

private:
    void OnCreate() override;
    void OnStart() override;
    void LeaveFromSplash() override { ExitGame(Result()._coins); }
    void ShowOnly(const Object* panel);

    Ref<Object> Splash, ModeSelection, SetupPanel, TournamentPanel, CoinPanel;
    Ref<Object> GameplayPrefab, PenaltyPrefab; // originals; each match is a copy of one of them
    Ref<Object> gameplayObject;
    Clip CrowdChant;

    DESCRIBE(HandleFingerSoccerBehavior, GameAdapter, availableFlags, availableFields, Splash, ModeSelection,
             SetupPanel, TournamentPanel, CoinPanel, GameplayPrefab, PenaltyPrefab, CrowdChant, LoadModeSelection)
};

inline HandleFingerSoccerBehavior& Soccer() { return *HandleFingerSoccerBehavior::instance; }

}
