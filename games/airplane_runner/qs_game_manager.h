#pragma once
#include "engine/scene/needed.h"
#include "games/host/sound/mini_game_audio_manager.h"
#include "games/host/store/game_constants.h"
#include "games/kit/meters.h"

namespace airplane_runner {

class QSAirplaneGameBehaviour;

namespace QSConstants {
inline constexpr std::string_view HIGH_SCORE = "HighScore";
inline constexpr std::string_view MUSIC_PLAY = "MusicPlay";
inline constexpr std::string_view SOUND_PLAY = "SoundPlay";
inline constexpr std::string_view TUTORIAL_STATUS = "QS_TUTORIAL_STATUS";
}

/// Stores what all classes of this game need to know about the flight, such as the score. Also creates the plane at the
/// start, and shows a popup with the score after a crash.
class QSGameManager final : public Singleton<QSGameManager> {
public:
    bool IsPlaying() const { return _startGame && !_deadPlayer; }
    bool IsOver() const { return _startGame && _deadPlayer; }
    static void SetCameraProp();

    int _score = 0;
    int _coinCount = 0;
    int _healtCount = 0; // hits that the plane survives
    /// The number of collected power-ups, minus the number of hits from which they have protected the plane. A hit does
    /// no harm while this is above 0, or while the plane is in a bubble (Player::_powerUpOn).
    int _powerUpCount = 0;
    bool _startGame = false, _deadPlayer = false, _gameTimeUp = false;
    bool _busyGame = false; // while this is set, a press doesn't count as a flap
    float _speedFactor = 1; // multiplies the speed of the background and the pickups; above 1 during a power-up

private:
    void OnFrame() override;
    void OnPhysicsStep() override;
    void ShowGroups();
    void ShowGameOver();

    Needed<QSAirplaneGameBehaviour> _gameBehaviour;
    Needed<Object> _player; // original to copy
    Point3 _startPoint;
    Ref<Object> _splash, _hud; // _splash is shown before the flight, and _hud during it
    Needed<Tally> _coinCounter, _healthCounter;
    bool _createdPlayer = false, _soundGameOver = false;

    DESCRIBE(QSGameManager, Singleton<QSGameManager>, _gameBehaviour, _player, _startPoint, _splash, _hud, _coinCounter,
             _healthCounter, _healtCount)
};

class QSSoundManager final : public Singleton<QSSoundManager> {
public:
    void BgMusicGamePlay() const { GameAudio().PlayMusic(_gamePlayMusic); }
    void BgMusicGameOver() const { GameAudio().PlayMusic(_gameOverMusic); }
    void JumpSfx() const { GameAudio().PlayPrimarySFXSound(_jump); }
    void CrashSfx1() const { GameAudio().PlayPrimarySFXSound(_crash1); }
    void CrashSfx2() const { GameAudio().PlaySecondarySFXSound(_crash2); }
    void ClickSfx1() const { GameAudio().PlayPrimarySFXSound(_click); }
    void CoinCollect1() const { GameAudio().PlayPrimarySFXSound(_pickup); }
    void CoinCollect2() const { GameAudio().PlayPrimarySFXSound(_passage); }
    void UseArrowsSFX() const { GameAudio().PlaySecondarySFXSound(_howTo); }

private:
    Clip _gamePlayMusic, _gameOverMusic, _jump, _crash1, _crash2, _click, _pickup, _passage, _howTo;

    DESCRIBE(QSSoundManager, Singleton<QSSoundManager>, _gamePlayMusic, _gameOverMusic, _jump, _crash1, _crash2, _click,
             _pickup, _passage, _howTo)
};

inline QSGameManager& Flight() { return *QSGameManager::instance(); }
inline QSSoundManager& Sounds() { return *QSSoundManager::instance(); }

}
