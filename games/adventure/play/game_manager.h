#pragma once
#include "games/adventure/base/contract.h"

namespace adventure {

class AdventurePlayer;

/// The state of play in one layout (a level), with its hero, checkpoint and key. Decides what happens at the flag and
/// after a fall.
class GameManager final : public Component {
public:
    enum class GameState { Menu, Playing, Dead, Finish, Waiting };

    static inline Ref<GameManager> Instance;
    static bool IsPlaying() { return Instance && Instance->State == GameState::Playing; }
    static constexpr int Order = -50; // created first, so that everything else in the layout finds it

    void StartGame();
    void GameFinish(int delay = 0); // seconds; only the first call counts
    void FinishGame();
    void GameOver();  // costs a life, or ends the game
    bool SpendLife(); // false if none is left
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
    Ref<AdventurePlayer> Player; // this object is replaced a second after the start, so call Hero() each time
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
