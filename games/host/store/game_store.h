#pragma once
#include "core/extensions/begins_anew.h"
#include "engine/core.h"

/// Stores values of the present child in the running game. No other child and no other game sees them, so the names of
/// keys and files can be short and simple. Games use it instead of the engine's Settings.
///
/// But all games of a child share a few values: the coins (key "Coins"), the time of the next daily gift, and the sound
/// settings.
namespace GameStore {

int GetInt(std::string_view key, int otherwise = 0);
float GetFloat(std::string_view key, float otherwise = 0);
std::string GetText(std::string_view key, std::string_view otherwise = {});
void Set(std::string_view key, int number);
void Set(std::string_view key, float number);
void Set(std::string_view key, std::string_view text);
bool Has(std::string_view key);
void Delete(std::string_view key);
int Add(std::string_view key, int amount);  // returns the sum
bool Raise(std::string_view key, int best); // keeps the larger number; returns true if `best` is a new record

std::string PathOf(std::string_view file); // for Files::Read and Files::Write

/// Called by the host (the app around the games) before it makes the game. The store stays open after the game's end,
/// for what a game saves while it ends.
void Open(int64_t child, std::string_view game);
/// Returns the number of the present sitting. A new sitting begins whenever a child opens a game, but not when the game
/// restarts.
uint32_t Sitting();

}

/// A value that survives the restarts of a game, but begins anew when a child opens a game. Use it instead of static
/// variables, whose values the next child would inherit:
///
///     inline ThisSitting<int> CURRENT_LEVEL;
///     ++*CURRENT_LEVEL;
template <class T, auto... First>
using ThisSitting = BeginsAnew<T, GameStore::Sitting, First...>;
