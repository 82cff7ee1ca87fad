#pragma once
#include "games/host/store/game_store.h"

/// Names and values that all mini-games share.
namespace GameConstants {

// The names of settings that each game has for itself. Always pass them to KeyOfGame, which puts the game's prefix
// before them: in the hill driving game, KeyOfGame(HIGHSCORE) returns "U2DHighscore".
inline constexpr std::string_view DIFFICULTY = "Difficulty";
inline constexpr std::string_view HIGHSCORE = "Highscore";
inline constexpr std::string_view HIGHEST_LEVEL = "Highestlevel";
inline constexpr std::string_view FIRST_TIME_USER = "IsFirst";
inline constexpr std::string_view TUTORIAL = "Tutorial";
inline constexpr std::string_view JOYSTICK_STATUS = "JOYSTICK_STATUS";
inline constexpr std::string_view GYRO_STATUS = "GYRO_STATUS";
inline constexpr std::string_view TOUCH_STATUS = "TOUCH_STATUS";

// Settings that all games of a child share. The value 1 means muted.
inline constexpr std::string_view AUDIO_MUSIC_STATUS = "MUSIC_STATUS";
inline constexpr std::string_view AUDIO_SFX_STATUS = "SFX_STATUS";

inline constexpr std::string_view GAME_MINI_GAME_SCENE = "MiniGameScene";
inline constexpr std::string_view MINI_GAME_ENGINE_SCENE = "MiniGameEngineScene";
inline constexpr std::string_view CONTENT_GAME_LAUNCHER_SCENE = "GameLauncher";
inline constexpr std::string_view PREFAB_UI = "Prefabs/UI/";

inline int CurrentDifficulty = 1;
inline std::string HOST_MAIN_CAMERA = "HostMainCamera"; // each game removes or hides it, and uses its own camera
inline std::string PLAYER_NAME = "KEY_GAME_PLAYER_NAME";
inline std::string CURRENT_GAME; // prefix of the running game's settings; set by its launcher
inline std::string GAME_SPLASH_SCENE;

inline std::string KeyOfGame(std::string_view name) { return CURRENT_GAME + std::string(name); }

}

namespace Utilities {

/// In spite of its name, this doesn't return the stored number. It returns true if the number is 0. For the sound
/// switches, 0 means that the sound is on. If nothing is stored yet, the function first stores 0.
bool GetIntPrefData(std::string_view key);

}

/// Returns the first component of this type in the whole scene, or null if there is none.
template <class T>
Maybe<T> FirstInScene(Hidden hidden = Hidden::Not)
{
    for (T& found : All<T>(hidden))
        return Maybe(&found);
    return nullptr;
}

/// Base of components that exist only once in a game. A second component of the same type destroys its own object as
/// soon as it is created. If you override OnCreate, call Singleton::OnCreate first.
template <class T>
class Singleton : public Component {
public:
    static Maybe<T> instance() { return Maybe(static_cast<T*>(_registeredInstance.Get())); }

protected:
    void OnCreate() override
    {
        if (_registeredInstance)
            return Destroy();
        _registeredInstance = this;
    }

private:
    static inline Ref<Singleton> _registeredInstance;

    DESCRIBE(Singleton, Component)
};
