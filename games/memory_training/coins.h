#pragma once
#include "games/host/store/game_constants.h"

// The game doesn't use the classes in this file. They are kept because the schools' data files may name them.

namespace MemoryTrainingGame {

class CoinManager final : public Singleton<CoinManager> {
public:
    int Coins() const { return GameStore::GetInt(Key, initialCoins); }
    void AddCoins(int count);
    void RemoveCoins(int count) { AddCoins(-count); } // this can leave the child with less than 0 coins

    Event<int> CoinsUpdated;

private:
    static constexpr std::string_view Key = "MEMORY_COINS";
    int initialCoins = 0;

    DESCRIBE(CoinManager, Singleton<CoinManager>, initialCoins, AddCoins, RemoveCoins)
};

/// A coin that turns while it moves up and down.
class CoinController final : public Component {
public:
    Routine GoUp(); // makes the coin fly up, and then hides it

private:
    void OnStart() override;
    void OnFrame() override;

    DESCRIBE(CoinController, Component, GoUp)
};

}
