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

/// The child's coins, what the child has bought with them, and the unfinished games. All this is stored on the device.
class UserProgress {
public:
    static UserProgress& Current();
    static void Forget(); // forgets what was read from the device; it is read again when needed

    int Coins() const { return coins; }
    void SetCoins(int value);

    const std::string& CurrentGameId() const { return currentGameId; }
    void SetCurrentGameId(std::string id);
    std::string CurrentThemeId() const;
    // Changes the theme of the current game; does nothing if that game has never been played.
    void SetCurrentThemeId(std::string id);

    // The items that the child owns: boards, themes and boosters. The child can own several copies of an item, such as
    // three hammers.
    bool IsItemPurchased(std::string_view item) const { return GetItemsPurchasedCount(item) > 0; }
    int GetItemsPurchasedCount(std::string_view item) const;
    void OnItemPurchased(std::string item);
    // Remove one copy of the item, or all of them. Neither function saves: call Save() afterwards.
    void RemoveItemPurchase(std::string_view item);
    void RemoveAllItemPurchase(std::string_view item);

    int GetItemPurchaseProgress(std::string_view item) const;
    void SetItemPurchaseProgress(std::string item, int value);

    using GameState = std::shared_ptr<GameStateMake10>;
    GameState GetGameState(const std::string& id); // returns none if this game has never been played
    void SetGameState(const std::string& id, GameState state) { gameStates[id] = std::move(state); }
    void SaveGameState(const std::string& id) const;
    void Save() const;

    // Raised after each change of the coins, the purchases, the current game or its theme. RemoveItemPurchase() and
    // RemoveAllItemPurchase() don't raise this event.
    engine::Event<> ProgressUpdate;

    DESCRIBE_RECORD(UserProgress, coins, purchasedItems, purchaseInProgress, currentGameId)

private:
    void Changed();

    int coins = 0;
    std::vector<std::string> purchasedItems;
    std::vector<PurchaseProgress> purchaseInProgress;
    std::string currentGameId;
    // The key is the game's id. SaveGameState() also stores the game on the device under this id.
    std::map<std::string, GameState> gameStates;
};

}
