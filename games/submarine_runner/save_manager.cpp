#include "games/submarine_runner/save_manager.h"
#include "games/host/store/game_store.h"

namespace submarine_runner {

constexpr struct {
    const char* _key;
    int SaveManager::* _value;
} Numbers[] = {{"Coin ammount", &SaveManager::_coinAmount},       {"Best Distance", &SaveManager::_bestDistance},
               {"Extra Speed", &SaveManager::_extraSpeed},        {"Shield", &SaveManager::_shield},
               {"Sonic Wave", &SaveManager::_sonicWave},          {"Revive", &SaveManager::_revive},
               {"AudioEnabled", &SaveManager::_audioEnabled},     {"Skin ID", &SaveManager::_currentSkinID},
               {"Skin 2 Unlocked", &SaveManager::_skin2Unlocked}, {"Skin 3 Unlocked", &SaveManager::_skin3Unlocked}};

static std::string KeyOfSlot(int slot) { return "Mission" + std::to_string(slot + 1); }

SaveManager& SaveManager::Current()
{
    static ThisSitting<SaveManager> current;
    return *current;
}

void SaveManager::LoadData()
{
    if (!GameStore::Has("Coin ammount"))
        return SaveData();
    for (const auto& [key, value] : Numbers)
        GameStore::Set(key, this->*value = GameStore::GetInt(key)); // adds what an older save lacks
}

void SaveManager::SaveData() const
{
    for (const auto& [key, value] : Numbers)
        GameStore::Set(key, this->*value);
    GameStore::Set("SMHighscore", _coinAmount);
}

void SaveManager::LoadMissionData()
{
    if (!GameStore::Has("Missions"))
        return ResetMissions();
    _missionDataString = GameStore::GetText("Missions");
    for (int slot = 0; slot < Slots; ++slot) {
        _missionID[slot] = GameStore::GetInt(KeyOfSlot(slot));
        _missionData[slot] = GameStore::GetInt(KeyOfSlot(slot) + "Data");
    }
}

void SaveManager::SaveMissionData() const
{
    for (int slot = 0; slot < Slots; ++slot) {
        GameStore::Set(KeyOfSlot(slot), _missionID[slot]);
        GameStore::Set(KeyOfSlot(slot) + "Data", _missionData[slot]);
    }
    GameStore::Set("Missions", _missionDataString);
}

void SaveManager::ResetMissions()
{
    _missionID.fill(EmptySlot);
    _missionData.fill(0);
    _missionDataString.clear();
    SaveMissionData();
}

}
