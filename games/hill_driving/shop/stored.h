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

// This value is stored for "owned", "switched on" and "reached". Never change it: children would lose what they have.
inline constexpr int Yes = 3;

inline std::string Numbered(std::string_view name, int number) { return std::string(name) + std::to_string(number); }
inline bool Is(std::string_view key) { return GameStore::GetInt(key) == Yes; }

/// Returns the index that is stored under this key, for a list of `count` things. If the stored index is too high for
/// the list, returns the last index.
inline size_t Index(std::string_view key, size_t count)
{
    const int stored = GameStore::GetInt(key);
    return stored <= 0 ? 0 : std::min(size_t(stored), count - 1);
}

}
