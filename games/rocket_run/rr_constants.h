#pragma once
#include "games/host/sound/audio_controller.h"
#include "games/host/store/game_constants.h"

namespace rocket_run {

enum class GameState { PLAYING, MENU, GAMEOVER, PAUSED, POPUP, PREGAMEOVER, TUTORIAL };

enum class ItemType { COIN, POWER, SHIELD, FUEL };
DESCRIBE_ENUM(ItemType, COIN, POWER, SHIELD, FUEL)

namespace RRConstants {
inline bool StartGame = false; // true from the choice of a rocket until the time is over
}

/// The game's sound effects. Each new sound stops the one before.
class RRAudioManager final : public Singleton<RRAudioManager> {
public:
    static void Play(Clip RRAudioManager::* clip) { GameAudio().PlayPrimarySFXSound((*instance()).*clip); }
    static void Click() { Play(&RRAudioManager::_buttonClick); }

    Clip _coin, _alert, _buttonClick, _noMoney, _addMoney, _highScore, _spin, _win, _explode, _shoot, _playerHit,
        _rocketExplode;

private:
    DESCRIBE(RRAudioManager, Singleton<RRAudioManager>, _coin, _alert, _buttonClick, _noMoney, _addMoney, _highScore,
             _spin, _win, _explode, _shoot, _playerHit, _rocketExplode)
};
using Sounds = RRAudioManager;

}
