#pragma once
#include "games/submarine_runner/missions.h"
#include "games/submarine_runner/save_manager.h"

namespace submarine_runner {

/// Gives the child three missions at a time, in the order of the catalogue. When a mission is completed, it stays until
/// the run ends, and then the next mission takes its place.
class MissionManager final : public Component {
public:
    void LoadData(); // call it after SaveManager has loaded the saved values
    void SaveData() const;
    std::array<std::string, SaveManager::Slots> GetMissionTexts() const;
    std::array<std::string, SaveManager::Slots> GetMissionStats() const;

    void CoinEvent(int collectedCoins);
    void CollisionEvent(std::string_view collidedWith);
    void DistanceEvent(int distance);
    void CrashEvent(int distance);
    void ShopEvent(std::string_view bought);

private:
    template <class Mission, class... Values>
    void Tell(Values... values);
    MissionTemplate* InSlot(int slot) const;
    void MissionCompleted(int slot);
    void FillSlots();
    void GetNewMission(int slot);

    std::vector<Ref<MissionTemplate>> _missions;

    DESCRIBE(MissionManager, Component, _missions)
};

}
