#pragma once
#include "engine/core.h"
#include <array>

namespace submarine_runner {

/// What is kept after a run, in memory and in the child's store.
struct SaveManager {
    static constexpr int Slots = 3, EmptySlot = -1;
    static SaveManager& Current(); // lasts until the child leaves the game

    void LoadData();
    void SaveData() const;
    void LoadMissionData();
    void SaveMissionData() const;
    void ResetMissions();

    int _coinAmount = 1500;
    int _bestDistance = 0;
    int _extraSpeed = 0, _shield = 0, _sonicWave = 0;
    int _revive = 0; // how many the child has; each saves the submarine from one hit
    int _currentSkinID = 0, _skin2Unlocked = 0, _skin3Unlocked = 0;
    int _audioEnabled = 1;

    std::array<int, Slots> _missionID{EmptySlot, EmptySlot, EmptySlot}; // places in the catalogue
    std::array<int, Slots> _missionData{};                              // their progress
    std::string _missionDataString; // for each mission of the catalogue: '1' if it is completed, else '0'
};

}
