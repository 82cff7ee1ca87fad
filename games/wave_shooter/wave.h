#pragma once
#include "engine/core.h"

namespace wave_shooter {

/// A group of enemies of one kind.
struct Spawn {
    Ref<Object> _spawnObject;
    int _count = 1;            // grows with each repeat
    float _spawnRate = 0;      // seconds from enemy to enemy; Prepare sets it if groups come side by side
    float _spawnDelay = 0;     // seconds before the first enemy; Prepare sets it if groups come one after the other
    bool _spawnInside = false; // where the ship flies, instead of beyond the edge
    int _countTemp = 0;        // still to come
    float _spawnRateCount = 0;
    DESCRIBE_RECORD(Spawn, _spawnObject, _count, _spawnRate, _spawnDelay, _spawnInside)

    bool IsDue(float frame); // true when an enemy must come now
};

/// Groups that come side by side within the wave's time, or one after the other.
struct Wave {
    std::vector<Spawn> _spawns;
    float _spawnTime = 20;
    bool _spawnInSequence = false;
    float _spawnTimeTemp = 0; // seconds until it may end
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
