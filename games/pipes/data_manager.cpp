#include "games/pipes/data_manager.h"
#include "engine/storage/files.h"
#include "engine/storage/xml.h"
#include "games/host/store/game_store.h"
#include "games/pipes/timer.h"
#include <charconv>
#include <fmt/format.h>

namespace pipes {

COMPONENT(DataManager);

namespace {

using enum SerilizationMethod;
using Missions = std::vector<MissionData>;

// A mission in the binary file: its lock, its count of levels, then lock, stars and score of each. Two bytes a number.
std::string ToBinary(const Missions& missions)
{
    std::string bytes;
    const auto put = [&](std::initializer_list<int> numbers) {
        for (const int number : numbers)
            bytes += {char(number), char(number >> 8)};
    };
    for (const MissionData& mission : missions) {
        put({mission.isLocked, int(mission.levelsData.size())});
        for (const LevelData& level : mission.levelsData)
            put({level.isLocked, level.starsNumber, level.bestScore});
    }
    return bytes;
}

Missions FromBinary(std::string_view bytes)
{
    const auto take = [&] {
        const int number = uint8_t(bytes[0]) | uint8_t(bytes[1]) << 8;
        bytes.remove_prefix(2);
        return number;
    };
    Missions missions;
    while (bytes.size() >= 4) {
        MissionData& mission = missions.emplace_back(MissionData{take(), {}});
        for (int left = take(); left > 0 && bytes.size() >= 6; --left)
            mission.levelsData.push_back({take(), take(), take()});
    }
    return missions;
}

std::string ToXml(const Missions& missions)
{
    std::string text = "<Missions>";
    for (const MissionData& mission : missions) {
        text += fmt::format(R"(<Mission isLocked="{}">)", mission.isLocked);
        for (const auto& [locked, stars, score] : mission.levelsData)
            text += fmt::format(R"(<Level isLocked="{}" starsNumber="{}" bestScore="{}"/>)", locked, stars, score);
        text += "</Mission>";
    }
    return text + "</Missions>";
}

Missions FromXmlText(std::string_view text)
{
    const auto number = [](const XmlElement& element, std::string_view name) {
        const std::string_view digits = element.Attribute(name);
        int value = 0;
        std::from_chars(digits.data(), digits.data() + digits.size(), value);
        return value;
    };
    Missions missions;
    const XmlElement root = FromXml(text).value_or(XmlElement());
    for (const XmlElement& element : root._children) {
        MissionData& mission = missions.emplace_back(MissionData{number(element, "isLocked"), {}});
        for (const XmlElement& level : element._children)
            mission.levelsData.push_back(
                {number(level, "isLocked"), number(level, "starsNumber"), number(level, "bestScore")});
    }
    return missions;
}

}

int MissionData::StarsCount() const
{
    int count = 0;
    for (const LevelData& level : levelsData)
        count += level.starsNumber;
    return count;
}

void DataManager::InitGameData(const std::vector<int>& levelCounts)
{
    _missions.clear();
    for (const int count : levelCounts)
        _missions.push_back({0, std::vector<LevelData>(size_t(count))});
    SetDefaults();
    LoadMissions();
    for (MissionData& mission : _missions)
        for (LevelData& level : mission.levelsData)
            if (level.starsNumber < 0 || level.starsNumber > 3)
                level.starsNumber = 0;
    SaveMissions(); // with defaults for what was missing
}

void DataManager::SetDefaults()
{
    for (MissionData& mission : _missions)
        for (LevelData& level : mission.levelsData)
            level = {&level != &mission.levelsData.front(), 0, 0};
}

void DataManager::ForEachKey(Function<void(const std::string&, int&)> visit)
{
    for (size_t m = 0; m < _missions.size(); ++m) {
        visit(fmt::format("Mission{}_isLocked", m + 1), _missions[m].isLocked);
        for (int l = 0; LevelData & level : _missions[m].levelsData) {
            const std::string prefix = fmt::format("Mission{}_Level{}_", m + 1, ++l);
            visit(prefix + "isLocked", level.isLocked);
            visit(prefix + "starsNumber", level.starsNumber);
            visit(prefix + "bestScore", level.bestScore);
        }
    }
}

std::string DataManager::FileName() const
{
    return GameStore::PathOf(serilizationMethod == BINARY ? "pipesflood.bin" : "pipesflood.xml");
}

void DataManager::LoadMissions()
{
    if (serilizationMethod == PLAYER_PREFS)
        return ForEachKey([](const std::string& key, int& value) { value = GameStore::GetInt(key, value); });
    std::string content;
    if (!Files::Read(FileName(), content))
        return;
    const Missions stored = serilizationMethod == BINARY ? FromBinary(content) : FromXmlText(content);
    for (size_t m = 0; m < std::min(stored.size(), _missions.size()); ++m)
        if (stored[m].levelsData.size() == _missions.at(m).levelsData.size())
            _missions.at(m) = stored[m];
}

void DataManager::SaveMissions()
{
    if (serilizationMethod == PLAYER_PREFS)
        return ForEachKey([](const std::string& key, int& value) { GameStore::Set(key, value); });
    if (!Files::Write(FileName(), serilizationMethod == BINARY ? ToBinary(_missions) : ToXml(_missions)))
        LogError("{} could not be written", FileName());
}

void DataManager::SaveCompletion(int mission, int level, int stars, int score)
{
    std::vector<LevelData>& levels = _missions.at(size_t(mission - 1)).levelsData;
    LevelData& won = levels.at(size_t(level - 1));
    won.starsNumber = stars;
    won.bestScore = std::max(won.bestScore, score);
    if (size_t(level) < levels.size())
        levels.at(size_t(level)).isLocked = 0;
    else if (size_t(mission) < _missions.size())
        _missions.at(size_t(mission)).isLocked = 0;
    SaveMissions();
}

void DataManager::ResetGameData()
{
    SetDefaults();
    if (serilizationMethod == PLAYER_PREFS) {
        ForEachKey([](const std::string& key, int&) { GameStore::Delete(key); });
        GameStore::Delete(Timer::incCountKey);
    } else {
        for (MissionData& mission : _missions)
            mission.isLocked = &mission != &_missions.front();
        SaveMissions();
    }
    Log("Game Data has been reset successfully");
}

}
