#include "games/sliding_blocks/game_data.h"
#include "engine/storage/files.h"
#include "engine/storage/json.h"
#include "games/host/store/game_store.h"
#include <sstream>

namespace sliding_blocks {

static std::string SolvedKey(int set, int level)
{
    return "blockout_" + std::to_string(set) + "_" + std::to_string(level);
}
static std::string PassedKey(int set) { return "levelPassed" + std::to_string(set); }

std::optional<BlockLevel> GameData::levelData() const
{
    std::string text, line, error = "there is no such line";
    if (Files::Read(std::string(PackedFolder) + "Games/sliding_blocks/blockout/" + std::to_string(difficulty) + ".txt",
                    text)) {
        std::istringstream lines(text);
        for (int number = 0; std::getline(lines, line); ++number)
            if (BlockLevel level; number == cLevel && FromJson(line, level, &error))
                return level;
    }
    LogError("Level {} of set {} can't be read: {}", cLevel, difficulty, error);
    return {};
}

bool GameData::IsSolved(int set, int level) { return GameStore::GetInt(SolvedKey(set, level)) == 1; }

int GameData::levelPass() const { return GameStore::GetInt(PassedKey(difficulty)); }

void GameData::KeepWin() const
{
    GameStore::Raise(PassedKey(difficulty), cLevel + 1);
    GameStore::Set(SolvedKey(difficulty, cLevel), 1);
}

int GameData::bestScore()
{
    int solved = 0;
    for (int set = 0; set < int(totalLevel.size()); ++set)
        for (int level = 0; level < totalLevel[size_t(set)]; ++level)
            solved += IsSolved(set, level);
    return solved;
}

}
