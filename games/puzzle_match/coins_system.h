#pragma once
#include "games/host/store/game_store.h"

namespace puzzle_match {

/// The game's own coins.
class CoinsSystem final : public Component {
public:
    static constexpr std::string_view Key = "num_coins";

    static int Coins() { return GameStore::GetInt(Key); }
    void AddCoins(int amount) { onCoinsUpdated.Raise(GameStore::Add(Key, amount)); }
    [[nodiscard]] bool SpendCoins(int amount) // returns false if the child has too few coins
    {
        if (Coins() < amount)
            return false;
        AddCoins(-amount);
        return true;
    }

    Event<int> onCoinsUpdated;

private:
    DESCRIBE(CoinsSystem, Component, onCoinsUpdated)
};

}
