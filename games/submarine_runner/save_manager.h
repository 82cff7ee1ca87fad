#pragma once
#include "engine/core.h"
#include <array>

namespace submarine_runner {

/// The values that stay after a run. They are in memory while the child plays, and stored between games.
struct SaveManager {
    static constexpr int Slots = 3, EmptySlot = -1;
    // The values of the present child; they stay in memory until the child leaves the game.
    static SaveManager& Current();

    void LoadData();
    void SaveData() const;
    void LoadMissionData();
    void SaveMissionData() const;
    void ResetMissions();

    int _coinAmount = 1500;
    int _bestDistance = 0;
    int _extraSpeed = 0, _shield = 0, _sonicWave = 0;
    int _revive = 0; // the submarine survives this many more hits unharmed; unrelated to PowerupManager::Revive
    int _currentSkinID = 0, _skin2Unlocked = 0, _skin3Unlocked = 0;
    int _audioEnabled = 1;

    // The present missions, as indexes into the catalogue of all missions (MissionManager::_missions).
    std::array<int, Slots> _missionID{EmptySlot, EmptySlot, EmptySlot};
    std::array<int, Slots> _missionData{}; // the progress of each present mission
    // One character for each mission in the catalogue: '1' if it is completed, otherwise '0'.
    std::string _missionDataString;
};

}
