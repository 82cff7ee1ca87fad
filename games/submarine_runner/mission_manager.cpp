#include "games/submarine_runner/mission_manager.h"
#include "games/submarine_runner/level_manager.h"
#include <algorithm>

namespace submarine_runner {

COMPONENT(MissionManager);

constexpr int Slots = SaveManager::Slots;
static SaveManager& Saved() { return SaveManager::Current(); }

MissionTemplate* MissionManager::InSlot(int slot) const
{
    const int id = Saved()._missionID[slot];
    return id >= 0 && id < int(_missions.size()) ? _missions[id].Get() : nullptr;
}

void MissionManager::LoadData()
{
    std::string& completed = Saved()._missionDataString;
    if (completed.size() > _missions.size()) // saved for another catalogue
        Saved().ResetMissions();
    completed.resize(_missions.size(), '0');
    for (size_t i = 0; i < completed.size(); ++i)
        _missions.at(i)->SetCompletion(completed[i] == '1');
    FillSlots();
    for (int slot = 0; slot < Slots; ++slot)
        if (MissionTemplate* mission = InSlot(slot))
            mission->SetStoredValue(Saved()._missionData[slot]);
    Saved().SaveMissionData();
}

void MissionManager::SaveData() const
{
    for (int slot = 0; slot < Slots; ++slot)
        Saved()._missionData[slot] = InSlot(slot) ? InSlot(slot)->MissionData() : 0;
    Saved().SaveMissionData();
}

void MissionManager::FillSlots()
{
    for (int slot = 0; slot < Slots; ++slot)
        if (!InSlot(slot) || InSlot(slot)->IsCompleted())
            GetNewMission(slot);
}

void MissionManager::GetNewMission(int slot)
{
    SaveManager& saved = Saved();
    saved._missionID[slot] = SaveManager::EmptySlot;
    saved._missionData[slot] = 0;
    for (int id = 0; id < int(_missions.size()); ++id)
        if (saved._missionDataString[id] == '0' && std::ranges::count(saved._missionID, id) == 0) {
            saved._missionID[slot] = id;
            return;
        }
}

void MissionManager::MissionCompleted(int slot)
{
    Saved()._missionDataString[Saved()._missionID[slot]] = '1';
    SaveData();
    if (!Get<GUIManager>()->InPlayMode())
        FillSlots();
}

template <class Mission, class... Values>
void MissionManager::Tell(Values... values)
{
    for (int slot = 0; slot < Slots; ++slot) {
        auto* mission = dynamic_cast<Mission*>(InSlot(slot));
        if (!mission || mission->IsCompleted())
            continue;
        mission->UpdateMission(values...);
        if (mission->IsCompleted())
            MissionCompleted(slot);
    }
}

void MissionManager::CoinEvent(int collectedCoins) { Tell<CoinMission>(collectedCoins); }
void MissionManager::CollisionEvent(std::string_view collidedWith) { Tell<CollisionMission>(collidedWith); }
void MissionManager::CrashEvent(int distance) { Tell<CrashMission>(distance); }

void MissionManager::ShopEvent(std::string_view bought)
{
    Log("{}", bought);
    Tell<ShopMission>(bought);
}

void MissionManager::DistanceEvent(int distance)
{
    Tell<DistanceMission>(distance, Get<LevelManager>()->CollectedCoins(), Get<PowerupManager>()->PowerupUsed());
}

std::array<std::string, Slots> MissionManager::GetMissionTexts() const
{
    std::array<std::string, Slots> texts;
    for (int slot = 0; slot < Slots; ++slot)
        texts[slot] = InSlot(slot) ? InSlot(slot)->MissionDescription() : "Completed";
    return texts;
}

std::array<std::string, Slots> MissionManager::GetMissionStats() const
{
    std::array<std::string, Slots> stats;
    for (int slot = 0; slot < Slots; ++slot)
        stats[slot] = InSlot(slot) ? InSlot(slot)->MissionStatus() : "";
    return stats;
}

}
