#include "games/submarine_runner/missions.h"
#include <algorithm>

namespace submarine_runner {

COMPONENT(CoinMission);
COMPONENT(DistanceMission);
COMPONENT(CrashMission);
COMPONENT(CollisionMission);
COMPONENT(ShopMission);

void CountingMission::SetStoredValue(int savedValue)
{
    _storedValue = savedValue;
    _receivedValue = 0; // otherwise Total() would count this run twice
}

std::string CountingMission::StatusTowards(int required) const
{
    return std::to_string(_isCompleted ? required : Total()) + "/" + std::to_string(required);
}

void CoinMission::UpdateMission(int coins)
{
    _receivedValue = coins;
    _isCompleted |= (_inOneRun ? coins : Total()) > _requiredCoins;
}

void DistanceMission::UpdateMission(int distance, int collectedCoins, bool powerupUsed)
{
    using enum DistanceMissionType;
    _receivedValue = distance;
    if ((_missionType == NoCoin && collectedCoins > 0) || (_missionType == NoPowerup && powerupUsed))
        return;
    _isCompleted |= (_missionType == InMultipleRun ? Total() : distance) > _requiredDistance;
}

void CrashMission::UpdateMission(int distance)
{
    switch (_missionType) {
    case CrashMissionTypes::CrashBefore: _isCompleted |= distance < _minDistance; break;
    case CrashMissionTypes::CrashBetween: _isCompleted |= distance >= _minDistance && distance <= _maxDistance; break;
    case CrashMissionTypes::CrashAfter: _isCompleted |= distance > _maxDistance; break;
    }
}

void CollisionMission::UpdateMission(std::string_view obstacle)
{
    _isCompleted |= std::ranges::count(_requiredCollision, obstacle) > 0;
}

void ShopMission::UpdateMission(std::string_view bought)
{
    _isCompleted |= std::ranges::count(_requiredPurchase, bought) > 0;
}

}
