#pragma once
#include "engine/core.h"
#include <array>

namespace submarine_runner {

/// What outlives a run: in memory, and in the child's store.
struct SaveManager {
    static constexpr int Slots = 3, EmptySlot = -1;
    static SaveManager& Current(); // of this sitting

    void LoadData();
    void SaveData() const;
    void LoadMissionData();
    void SaveMissionData() const;
    void ResetMissions();

    int _coinAmount = 1500;
    int _bestDistance = 0;
    int _extraSpeed = 0, _shield = 0, _sonicWave = 0;
    int _revive = 0; // each takes one hit
    int _currentSkinID = 0, _skin2Unlocked = 0, _skin3Unlocked = 0;
    int _audioEnabled = 1;

    std::array<int, Slots> _missionID{EmptySlot, EmptySlot, EmptySlot}; // places in the catalogue
    std::array<int, Slots> _missionData{};                              // their progress
    std::string _missionDataString; // '1' or '0' for each of the catalogue: completed?
};

}
