#include "games/host/store/game_store.h"
#include "backend/services/student_service.h"
#include "content/engines/mini_game_handler.h"
#include "engine/storage/files.h"
#include "engine/storage/settings.h"
#include "games/host/store/game_constants.h"
#include <algorithm>
#include <fmt/format.h>

static constexpr std::string_view OfAllGames[] = {"Coins", "MEMORY_NEXT_DAILY_REWARD_TIME", "MusicPreference",
                                                  GameConstants::AUDIO_MUSIC_STATUS, GameConstants::AUDIO_SFX_STATUS};

static std::string ofChild = "games/0/", ofGame = "games/0/-/";
static uint32_t sitting = 0;

/// Added as the first listener, so that all others find the store open.
[[maybe_unused]] static const uint32_t opening =
    MiniGameHandler::GameBegins.Add(nullptr, [](const GamePlayParams& start) {
        const auto& child = School()._currentStudent;
        GameStore::Open(child ? child->_studentId : 0, start._contentId);
    });

void GameStore::Open(int64_t child, std::string_view game)
{
    ofChild = fmt::format("games/{}/", child);
    ofGame = fmt::format("{}{}/", ofChild, game);
    ++sitting;
    GameConstants::CURRENT_GAME.clear(); // a game that sets no prefix must not get that of the game before
}

uint32_t GameStore::Sitting() { return sitting; }
std::string GameStore::PathOf(std::string_view file) { return Files::Join(ofGame, file); }

static std::string Whole(std::string_view key)
{
    const bool isShared = std::ranges::find(OfAllGames, key) != std::end(OfAllGames);
    return (isShared ? ofChild : ofGame) + std::string(key);
}

int GameStore::GetInt(std::string_view key, int otherwise) { return Settings::GetInt(Whole(key), otherwise); }
float GameStore::GetFloat(std::string_view key, float otherwise) { return Settings::GetFloat(Whole(key), otherwise); }
std::string GameStore::GetText(std::string_view key, std::string_view otherwise)
{
    return Settings::GetText(Whole(key), otherwise);
}
void GameStore::Set(std::string_view key, int number) { Settings::Set(Whole(key), number); }
void GameStore::Set(std::string_view key, float number) { Settings::Set(Whole(key), number); }
void GameStore::Set(std::string_view key, std::string_view text) { Settings::Set(Whole(key), text); }
bool GameStore::Has(std::string_view key) { return Settings::Has(Whole(key)); }
void GameStore::Delete(std::string_view key) { Settings::Delete(Whole(key)); }

int GameStore::Add(std::string_view key, int amount)
{
    const int sum = GetInt(key) + amount;
    Set(key, sum);
    return sum;
}

bool GameStore::Raise(std::string_view key, int best)
{
    const bool isRecord = best > GetInt(key);
    if (isRecord)
        Set(key, best);
    return isRecord;
}
