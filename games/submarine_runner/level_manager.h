#pragma once
#include "engine/scene/needed.h"
#include "engine/ui/pointer.h"
#include "games/submarine_runner/mission_manager.h"
#include "games/submarine_runner/powerup_manager.h"
#include <optional>

namespace submarine_runner {

/// Shows the counters and the crash screen, and starts the run. Put it on the same object as the LevelManager.
class GUIManager final : public Component {
public:
    void PlayTrigger(Ref<Object> arrow);
    void ShowCrashScreen(int distance) const;
    bool InPlayMode() const { return _inPlayMode; }

private:
    void OnLateFrame() override;
    Needed<Text> _coinText, _distanceText;
    bool _inPlayMode = false;

    DESCRIBE(GUIManager, Component, _coinText, _distanceText, PlayTrigger)
};

/// Runs one dive, from the hangar to the sea bed. Most other managers are components of the same object.
class LevelManager final : public Component {
public:
    void StartLevel();
    void StopLevel(); // called when the submarine has sunk
    void LevelEnded();
    void CoinCollected(Point contactPoint);
    void Collision(std::string_view collidedWith, Point contactPoint);
    int CollectedCoins() const { return _collectedCoins; }

    void Restart();
    void QuitToMain();
    void PauseLevel() { SetPauseState(true); }
    void ResumeLevel() { SetPauseState(false); }
    void ReviveUsed();

private:
    void OnCreate() override;
    void SaveStats() const;
    void SetPauseState(bool state);

    Needed<PlayerManager> _playerManager;
    Needed<GUIManager> _guiManager;
    Needed<LevelGenerator> _levelGenerator;
    Needed<MissionManager> _missionManager;
    Needed<PowerupManager> _powerupManager;
    int _collectedCoins = 0;
    std::optional<int> _crashedAt; // the distance at the crash; CurrentDistance still grows a little afterwards

    DESCRIBE(LevelManager, Component, _playerManager, _guiManager, _levelGenerator, _missionManager, _powerupManager,
             LevelEnded, Restart, QuitToMain, PauseLevel, ResumeLevel, ReviveUsed)
};

/// A component for an object that covers the sea. While a finger is on the sea, the submarine rises.
class InputManager final : public Component, public HearsDown, public HearsUp {
public:
    void HearDown(const PointerEvent&) override;
    void HearUp(const PointerEvent&) override;

private:
    Ref<PlayerManager> _playerManager;
    Event<> _firstPress; // raised at the child's first press, before the submarine moves
    bool _wasPressed = false;
    int _fingers = 0;

    DESCRIBE(InputManager, Component, _playerManager, _firstPress)
};

}
