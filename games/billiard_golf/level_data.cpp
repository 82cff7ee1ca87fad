#include "level_data.h"
#include "core/extensions/strings.h"
#include "engine/storage/files.h"
#include "engine/storage/json.h"
#include <algorithm>

namespace BilliardGolf {

std::vector<std::string> ReadRecords(std::string_view path)
{
    std::vector<std::string> records;
    std::string text;
    if (!Files::Read(path, text))
        return records;
    for (size_t from = 0, end = 0; from < text.size(); from = end + 1) {
        end = std::min(text.find(';', from), text.size());
        if (std::string record = text.substr(from, end - from); !Trimmed(record).empty())
            records.push_back(std::move(record));
    }
    return records;
}

std::vector<LevelData> ReadLevels(std::string_view path)
{
    std::vector<LevelData> levels;
    for (const std::string& record : ReadRecords(path)) {
        std::string error;
        if (LevelData level; FromJson(record, level, &error))
            levels.push_back(std::move(level));
        else
            LogError(std::string(path) + ", after level " + std::to_string(levels.size()) + ": " + error);
    }
    return levels;
}

std::vector<Shot> WinningShots()
{
    std::vector<Shot> shots;
    for (const std::string& record : ReadRecords("packed:/Games/billiard_golf/Json/WinningShots.txt"))
        if (!FromJson(record, shots.emplace_back()))
            LogError("This isn't a shot: " + record);
    return shots;
}

}
