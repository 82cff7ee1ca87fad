#include "games/wave_shooter/wave.h"

namespace wave_shooter {

bool Spawn::IsDue(float frame)
{
    if (_spawnDelay > 0) {
        _spawnDelay -= frame;
        return false;
    }
    _spawnRateCount += frame;
    if (_countTemp <= 0 || _spawnRateCount < _spawnRate)
        return false;
    _spawnRateCount = 0;
    --_countTemp;
    return true;
}

void Wave::Prepare(int moreInEachGroup)
{
    _spawnTimeTemp = _spawnInSequence ? 0 : _spawnTime;
    for (Spawn& group : _spawns) {
        if (_spawnInSequence) {
            group._spawnDelay = _spawnTimeTemp;
            _spawnTimeTemp += group._spawnRate * float(group._count);
        }
        group._countTemp = group._count += moreInEachGroup;
        if (!_spawnInSequence)
            group._spawnRate = _spawnTime / float(std::max(group._count, 1));
    }
}

}
