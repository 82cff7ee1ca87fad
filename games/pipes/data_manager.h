#pragma once
#include "engine/core.h"

namespace pipes {

struct LevelData {
    int isLocked = 1, starsNumber = 0, bestScore = 0;
};

struct MissionData {
    int isLocked = 0;
    std::vector<LevelData> levelsData;
    int StarsCount() const;
};

enum class SerilizationMethod { PLAYER_PREFS, BINARY, XML };
DESCRIBE_ENUM(SerilizationMethod, PLAYER_PREFS, BINARY, XML)

/// Stores which levels are locked, and the stars and best score of each level. Missions and levels are numbered from 1.
class DataManager final : public Component {
public:
    void InitGameData(const std::vector<int>& levelCounts); // levelCounts: the number of levels in each mission
    const MissionData& FindMissionDataById(int id) const { return _missions.at(size_t(id - 1)); }
    void SaveCompletion(int mission, int level, int stars, int score);
    void ResetGameData();

    SerilizationMethod serilizationMethod{};

private:
    void SetDefaults();
    void LoadMissions();
    void SaveMissions();
    void ForEachKey(Function<void(const std::string&, int&)> visit);
    std::string FileName() const;

    std::vector<MissionData> _missions;

    DESCRIBE(DataManager, Component, serilizationMethod, ResetGameData)
};

}
