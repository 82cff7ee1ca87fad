#include "games/make_ten/rules/user_progress.h"
#include "engine/scene/log.h"
#include "engine/storage/json.h"
#include "games/host/store/game_store.h"
#include <algorithm>
#include <optional>

namespace make_ten {

using engine::FromJson;

static constexpr std::string_view Key = "UserProgress";
static ThisSitting<std::optional<UserProgress>> read;

UserProgress& UserProgress::Current()
{
    std::optional<UserProgress>& current = *read;
    if (current)
        return *current;
    const std::string stored = GameStore::GetText(Key, "{}");
    engine::Log("UserProgress : {}", stored);
    if (!FromJson(stored, current.emplace()))
        current.emplace(); // a text that can't be read counts as none
    return *current;
}

void UserProgress::Forget() { read->reset(); }

void UserProgress::Save() const { GameStore::Set(Key, engine::ToJson(*this, {._compact = true})); }

void UserProgress::Changed()
{
    Save();
    ProgressUpdate.Raise();
}

void UserProgress::SetCoins(int value)
{
    coins = value;
    Changed();
}

void UserProgress::SetCurrentGameId(std::string id)
{
    currentGameId = std::move(id);
    Changed();
}

std::string UserProgress::CurrentThemeId() const
{
    const GameState state = const_cast<UserProgress*>(this)->GetGameState(currentGameId);
    return state ? state->themeId : "";
}

void UserProgress::SetCurrentThemeId(std::string id)
{
    const GameState state = GetGameState(currentGameId);
    if (!state)
        return;
    state->themeId = std::move(id);
    SaveGameState(currentGameId);
    Changed();
}

// ---- items ----

int UserProgress::GetItemsPurchasedCount(std::string_view item) const
{
    return int(std::ranges::count(purchasedItems, item));
}

void UserProgress::OnItemPurchased(std::string item)
{
    purchasedItems.push_back(std::move(item));
    Changed();
}

void UserProgress::RemoveItemPurchase(std::string_view item)
{
    if (const auto found = std::ranges::find(purchasedItems, item); found != purchasedItems.end())
        purchasedItems.erase(found);
}

void UserProgress::RemoveAllItemPurchase(std::string_view item) { std::erase(purchasedItems, item); }

int UserProgress::GetItemPurchaseProgress(std::string_view item) const
{
    const auto found = std::ranges::find(purchaseInProgress, item, &PurchaseProgress::item);
    return found == purchaseInProgress.end() ? 0 : found->value;
}

void UserProgress::SetItemPurchaseProgress(std::string item, int value)
{
    std::erase_if(purchaseInProgress, [&](const PurchaseProgress& progress) { return progress.item == item; });
    purchaseInProgress.push_back({std::move(item), value});
    Changed();
}

// ---- games ----

UserProgress::GameState UserProgress::GetGameState(const std::string& id)
{
    if (id.empty())
        return nullptr;
    if (const auto known = gameStates.find(id); known != gameStates.end())
        return known->second;
    if (!GameStore::Has(id))
        return nullptr;
    auto state = std::make_shared<GameStateMake10>();
    if (!FromJson(GameStore::GetText(id), *state))
        return nullptr;
    if (state->fieldSaves.size() != state->saves.size())
        state->ClearSave();
    SetGameState(id, state);
    return state;
}

void UserProgress::SaveGameState(const std::string& id) const
{
    if (const auto found = gameStates.find(id); found != gameStates.end() && found->second)
        GameStore::Set(id, engine::ToJson(*found->second, {._compact = true}));
}

}
