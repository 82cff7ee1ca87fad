#pragma once
#include "games/make_ten/rules/game_state.h"
#include <map>
#include <memory>

namespace make_ten {

/// What has been paid for an item so far.
struct PurchaseProgress {
    std::string item;
    int value = 0;
    DESCRIBE_RECORD(PurchaseProgress, item, value)
};

/// The child's coins, what they bought, and the unfinished games. Kept on the device.
class UserProgress {
public:
    static UserProgress& Current();
    static void Forget(); // the progress is read again when needed

    int Coins() const { return coins; }
    void SetCoins(int value);

    const std::string& CurrentGameId() const { return currentGameId; }
    void SetCurrentGameId(std::string id);
    std::string CurrentThemeId() const;
    void SetCurrentThemeId(std::string id); // of the current game, if it has been played

    // An item that is owned three times is listed three times.
    bool IsItemPurchased(std::string_view item) const { return GetItemsPurchasedCount(item) > 0; }
    int GetItemsPurchasedCount(std::string_view item) const;
    void OnItemPurchased(std::string item);
    void RemoveItemPurchase(std::string_view item); // removes the item once; neither of these two functions saves
    void RemoveAllItemPurchase(std::string_view item);

    int GetItemPurchaseProgress(std::string_view item) const;
    void SetItemPurchaseProgress(std::string item, int value);

    using GameState = std::shared_ptr<GameStateMake10>;
    GameState GetGameState(const std::string& id); // none if it was never played
    void SetGameState(const std::string& id, GameState state) { gameStates[id] = std::move(state); }
    void SaveGameState(const std::string& id) const;
    void Save() const;

    engine::Event<> ProgressUpdate; // after every change that was saved

    DESCRIBE_RECORD(UserProgress, coins, purchasedItems, purchaseInProgress, currentGameId)

private:
    void Changed();

    int coins = 0;
    std::vector<std::string> purchasedItems;
    std::vector<PurchaseProgress> purchaseInProgress;
    std::string currentGameId;
    std::map<std::string, GameState> gameStates; // each is stored under its own name
};

}
