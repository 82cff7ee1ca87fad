#pragma once
#include "core/extensions/begins_anew.h"
#include "engine/core.h"

/// What the playing child keeps in the running game. No other child and no other game sees it, so keys and file names
/// can be as plain as they like. Games use it in place of the engine's Settings.
///
/// A few keys are the same in all games of a child: the purse "Coins", the daily gift's time and the sound switches.
namespace GameStore {

int GetInt(std::string_view key, int otherwise = 0);
float GetFloat(std::string_view key, float otherwise = 0);
std::string GetText(std::string_view key, std::string_view otherwise = {});
void Set(std::string_view key, int number);
void Set(std::string_view key, float number);
void Set(std::string_view key, std::string_view text);
bool Has(std::string_view key);
void Delete(std::string_view key);
int Add(std::string_view key, int amount);  // gives the sum
bool Raise(std::string_view key, int best); // keeps the larger one; yes: this is a new record

std::string PathOf(std::string_view file); // for Files::Read and Files::Write

/// By the host, before it makes the game. It stays open afterwards, for what a game saves while it goes.
void Open(int64_t child, std::string_view game);
uint32_t Sitting(); // another number after each Open

}

/// A value that lives through the restarts of a game, and begins anew when a child opens a game from the path. For all
/// that would otherwise be static, which the next child would inherit:
///
///     inline ThisSitting<int> CURRENT_LEVEL;
///     ++*CURRENT_LEVEL;
template <class T, auto... First>
using ThisSitting = BeginsAnew<T, GameStore::Sitting, First...>;
