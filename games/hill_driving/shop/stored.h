#pragma once
#include "games/host/store/game_store.h"

/// The names under which the hill driving game stores its values: coins, what the child has bought and chosen, and how
/// far the child has come.
namespace hill_driving::Stored {

inline constexpr std::string_view Coins = "Coins"; // the child has one purse for all games
inline constexpr std::string_view SelectedCar = "SelectedCar", SelectedLevel = "SelectedLevel";
// These two are followed by a number: "Car2" stores whether the child owns car 2.
inline constexpr std::string_view Car = "Car", Level = "Level";
inline constexpr std::string_view Engine = "Engine", Speed = "Speed", Suspension = "Suspension", Fuel = "Fuel";
inline constexpr std::string_view ShowDistance = "ShowDistance", CoinAudio = "CoinAudio";
inline constexpr std::string_view EngineVolume = "EngineVolume", MusicVolume = "MusicVolume";

inline constexpr int Yes = 3; // the stored value that means "owned", "switched on" or "reached"

inline std::string Numbered(std::string_view name, int number) { return std::string(name) + std::to_string(number); }
inline bool Is(std::string_view key) { return GameStore::GetInt(key) == Yes; }

/// Returns the index that is stored under this key, or the nearest one that a list of `count` things has.
inline size_t Index(std::string_view key, size_t count)
{
    const int stored = GameStore::GetInt(key);
    return stored <= 0 ? 0 : std::min(size_t(stored), count - 1);
}

}
