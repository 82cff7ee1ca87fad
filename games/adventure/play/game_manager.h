#pragma once
#include "games/adventure/base/contract.h"

namespace adventure {

class AdventurePlayer;

/// Manages the play in one layout (a level): its state, the hero, the last checkpoint and the key. Decides what happens
/// when the hero reaches the flag or loses a life.
class GameManager final : public Component {
public:
    enum class GameState { Menu, Playing, Dead, Finish, Waiting };

    static inline Ref<GameManager> Instance;
    static bool IsPlaying() { return Instance && Instance->State == GameState::Playing; }
    static constexpr int Order = -50; // created first, so that everything else in the layout finds it

    void StartGame();
    void GameFinish(int delay = 0); // delay: in seconds; only the first call has an effect
    void FinishGame();
    void GameOver();  // takes one of the hero's lives, or ends the game if he has none left
    bool SpendLife(); // uses up one of the hero's lives; returns false if he had none left
    void Continue();
    void ResetLevel();
    void SaveCheckPoint(Point newCheckpoint) { currentCheckpoint = newCheckpoint; }
    void SetGameState(GameState state) { State = state; }
    bool isHasKey() const { return _hasKey; }
    void SetHasKey(bool hasKey);
    void AddBullet(int addbullet);
    void ShowFloatingText(std::string_view text, Point position, Colour color);
    void DestroyItems();
    bool canBeSave() const;
    int Respawns() const { return _respawns; }

    GameState State = GameState::Menu;
    /// The hero. Don't keep a reference to him, but call Hero() each time: soon after the start, this object is
    /// replaced by the hero that the child has picked.
    Ref<AdventurePlayer> Player;
    Point currentCheckpoint;
    bool isSpecialBullet = false;
    int MissionStarCollected = 0;
    int continueCoinCost = 100;
    bool hideGUI = false;
    LayerMask groundLayer, playerLayer;

private:
    void OnCreate() override;
    void OnStart() override;
    void OnFrame() override;
    void ReplaceHero();
    void UnlockLevel();

    Ref<Object> FloatingText;
    bool _hasKey = false;
    int _respawns = 0;

    DESCRIBE(GameManager, Component, continueCoinCost, hideGUI, groundLayer, playerLayer, FloatingText, GameFinish,
             GameOver, ResetLevel)
};

AdventurePlayer& Hero(); // the hero who plays now
bool IsHero(const Ref<Object>& object);
float DistanceToHero(const Component& from);

}
