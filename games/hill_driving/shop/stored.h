#pragma once
#include "games/host/store/game_store.h"

/// What the hill driving game stores: coins, what was bought and chosen, and how far the child came.
namespace hill_driving::Stored {

inline constexpr std::string_view Coins = "Coins"; // the child has one purse for all games
inline constexpr std::string_view SelectedCar = "SelectedCar", SelectedLevel = "SelectedLevel";
inline constexpr std::string_view Car = "Car", Level = "Level"; // plus a number: whether this car or road is owned
inline constexpr std::string_view Engine = "Engine", Speed = "Speed", Suspension = "Suspension", Fuel = "Fuel";
inline constexpr std::string_view ShowDistance = "ShowDistance", CoinAudio = "CoinAudio";
inline constexpr std::string_view EngineVolume = "EngineVolume", MusicVolume = "MusicVolume";

inline constexpr int Yes = 3; // means owned, switched on or reached

inline std::string Numbered(std::string_view name, int number) { return std::string(name) + std::to_string(number); }
inline bool Is(std::string_view key) { return GameStore::GetInt(key) == Yes; }

/// A stored index, limited to the present length of the list.
inline size_t Index(std::string_view key, size_t count)
{
    const int stored = GameStore::GetInt(key);
    return stored <= 0 ? 0 : std::min(size_t(stored), count - 1);
}

}
