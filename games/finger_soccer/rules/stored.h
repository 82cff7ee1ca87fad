#pragma once
#include "games/host/store/game_store.h"

namespace FingerSoccer {

/// Keys of the values that this game saves in the GameStore. The game's screens pass choices and results to each other
/// through these values. Don't correct misspelled keys such as "TorunamentLevel", because children's saved values
/// already use these keys.
namespace Stored {
constexpr std::string_view GameMode = "GameMode", IsTournament = "IsTournament", IsPenalty = "IsPenalty";
constexpr std::string_view PlayerFlag = "PlayerFlag", PlayerFormation = "PlayerFormation";
constexpr std::string_view Player2Flag = "Player2Flag", Player2Formation = "Player2Formation";
constexpr std::string_view OpponentFlag = "OpponentFlag", OpponentFormation = "OpponentFormation";
constexpr std::string_view GameTime = "GameTime", GameField = "GameField";
constexpr std::string_view Stage = "TorunamentLevel", MatchResult = "TorunamentMatchResult";
constexpr std::string_view Wins = "FingerSoccerWins", Money = "PlayerMoney", LastGift = "lastPlayTime";

inline bool IsSet(std::string_view key) { return GameStore::GetInt(key) == 1; }
}

}
