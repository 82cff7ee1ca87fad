#pragma once
#include "engine/core.h"

namespace wave_shooter {

/// A group of enemies of one kind.
struct Spawn {
    Ref<Object> _spawnObject;
    int _count = 1; // how many enemies come; the number grows each time the waves are repeated
    // Seconds from one enemy to the next. Set this in a data file only if Wave::_spawnInSequence is true. Otherwise the
    // game calculates the value.
    float _spawnRate = 0;
    // Seconds before the first enemy. Set this in a data file only if Wave::_spawnInSequence is false. Otherwise the
    // game calculates the value.
    float _spawnDelay = 0;
    bool _spawnInside = false; // true: the enemies appear where the ship flies; false: outside the screen
    int _countTemp = 0;        // how many enemies are still to come
    float _spawnRateCount = 0;
    DESCRIBE_RECORD(Spawn, _spawnObject, _count, _spawnRate, _spawnDelay, _spawnInside)

    bool IsDue(float frame); // returns true when an enemy must appear
};

/// A wave of enemies. If _spawnInSequence is true, its groups come one after the other. Otherwise all groups start at
/// the same time, and the enemies of each group are spread over _spawnTime seconds.
struct Wave {
    std::vector<Spawn> _spawns;
    float _spawnTime = 20;
    bool _spawnInSequence = false;
    float _spawnTimeTemp = 0; // seconds until the wave may end
    DESCRIBE_RECORD(Wave, _spawns, _spawnTime, _spawnInSequence)

    void Prepare(int moreInEachGroup);
};

struct EndlessMode {
    bool _repeatAfterEnd = false;
    int _repeatLimit = 999;
    int _repeatFromWave = 2;
    int _spawnIncrease = 3;
    std::string _waveMessagePrefix = "WAVE ";
    int _repeatCount = 0;
    DESCRIBE_RECORD(EndlessMode, _repeatAfterEnd, _repeatLimit, _repeatFromWave, _spawnIncrease, _waveMessagePrefix)
};

}
