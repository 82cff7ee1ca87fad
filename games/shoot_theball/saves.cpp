#include "games/shoot_theball/saves.h"
#include "engine/storage/digests.h"
#include "engine/storage/json.h"
#include <algorithm>
#include <fmt/format.h>

namespace shoot_theball {

// The salt needn't be secret. The hashes only reveal saves that somebody has edited by hand.
constexpr std::string_view Salt = "a line and a ball";

std::string Sha256_saltAndRound(std::string_view text)
{
    return HexText(Sha256(HexText(Sha256(std::string(text) + std::string(Salt)))));
}

static std::string Key(std::string_view record, std::string_view name)
{
    return fmt::format("App_ID_shoot_theball.{}_{}", record, name);
}

// ---- coins ----

bool CoinsCore::hasDataInStore() { return GameStore::Has(Key("CoinsCore", "coin")); }

int CoinsCore::fetchCoins()
{
    const int coins = GameStore::GetInt(Key("CoinsCore", "coin"));
    return GameStore::GetText(Key("CoinsCore", "s")) == Sha256_saltAndRound(std::to_string(coins)) ? coins : 0;
}

void CoinsCore::saveCoins(int value)
{
    GameStore::Set(Key("CoinsCore", "coin"), value);
    GameStore::Set(Key("CoinsCore", "s"), Sha256_saltAndRound(std::to_string(value)));
}

void CoinsCore::addCoins(int value) { saveCoins(fetchCoins() + std::abs(value)); }

bool CoinsCore::subtractCoins(int value)
{
    const int left = fetchCoins() - std::abs(value);
    if (left >= 0)
        saveCoins(left);
    return left >= 0;
}

// ---- levels ----

std::string LevelNode::getKey(std::string_view name) const
{
    return Key("LevelNode", fmt::format("{}_{}", _index, name));
}

std::string LevelNode::getHash() const
{
    const auto said = [](bool value) { return value ? "True" : "False"; };
    return Sha256_saltAndRound(
        fmt::format("{}{}{}{}{}", _levelIndex, said(_isLock), said(_isComplete), _starsCompletedCount, said(_hinted)));
}

bool LevelNode::Load()
{
    LevelNode stored = *this;
    stored._levelIndex = GameStore::GetInt(getKey("levelIndex"));
    stored._isLock = GameStore::GetInt(getKey("isLock")) == 1;
    stored._isComplete = GameStore::GetInt(getKey("isComplete")) == 1;
    stored._hinted = GameStore::GetInt(getKey("hinted")) == 1;
    stored._starsCompletedCount = GameStore::GetInt(getKey("starsCompletedCount"));
    if (stored.getHash() != GameStore::GetText(getKey("s")))
        return false;
    *this = stored;
    return true;
}

void LevelNode::Save() const
{
    GameStore::Set(getKey("levelIndex"), _levelIndex);
    GameStore::Set(getKey("isLock"), int(_isLock));
    GameStore::Set(getKey("isComplete"), int(_isComplete));
    GameStore::Set(getKey("hinted"), int(_hinted));
    GameStore::Set(getKey("starsCompletedCount"), _starsCompletedCount);
    GameStore::Set(getKey("s"), getHash());
}

void LevelNode::Flush() const
{
    for (const char* name : {"levelIndex", "isLock", "isComplete", "hinted", "starsCompletedCount", "s"})
        GameStore::Delete(getKey(name));
}

// ---- looks ----

constexpr std::string_view Owned = "CustomizeDataSetManager", Chosen = "CustomizePlayerData";
constexpr std::string_view ChosenNames[] = {"brusherSpritesIndex", "brusherMaterialIndex", "ballSpriteIndex"};

bool CustomizeDataSetCore::Load()
{
    const std::string text = GameStore::GetText(Key(Owned, "customizePlayerData"));
    return GameStore::GetText(Key(Owned, "s")) == Sha256_saltAndRound(text) && FromJson(text, *this);
}

void CustomizeDataSetCore::Save() const
{
    const std::string text = ToJson(*this, {._compact = true});
    GameStore::Set(Key(Owned, "customizePlayerData"), text);
    GameStore::Set(Key(Owned, "s"), Sha256_saltAndRound(text));
}

std::vector<int>& CustomizeDataSetCore::Of(LookKind kind)
{
    return kind == LookKind::Ball      ? ballSpritesIndex
           : kind == LookKind::Brusher ? brushSpritesIndex
                                       : brushMaterialsIndex;
}

bool CustomizeDataSetCore::Has(LookKind kind, int index) { return std::ranges::count(Of(kind), index) > 0; }

bool CustomizePlayerData::dataIsValid() const { return std::ranges::count(_chosen, NoIndex) == 0; }

std::string CustomizePlayerData::getHash() const
{
    return Sha256_saltAndRound(fmt::format("{}{}{}", _chosen[0], _chosen[1], _chosen[2]));
}

bool CustomizePlayerData::Load()
{
    for (size_t kind = 0; kind < _chosen.size(); ++kind)
        _chosen[kind] = GameStore::GetInt(Key(Chosen, ChosenNames[kind]), NoIndex);
    if (GameStore::GetText(Key(Chosen, "s")) != getHash() || !dataIsValid())
        *this = {};
    return dataIsValid();
}

void CustomizePlayerData::Save() const
{
    for (size_t kind = 0; kind < _chosen.size(); ++kind)
        GameStore::Set(Key(Chosen, ChosenNames[kind]), _chosen[kind]);
    GameStore::Set(Key(Chosen, "s"), getHash());
}

}
