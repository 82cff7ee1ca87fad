#pragma once
#include "engine/core.h"

namespace submarine_runner {

/// Base class of the missions in the catalogue. Each kind has an UpdateMission for the event that it waits for.
class MissionTemplate : public Component {
public:
    void SetCompletion(bool toValue) { _isCompleted = toValue; }
    bool IsCompleted() const { return _isCompleted; }
    const std::string& MissionDescription() const { return _description; }
    virtual void SetStoredValue(int) {}
    virtual int MissionData() const { return 0; } // the progress to keep
    virtual std::string MissionStatus() const { return {}; }

protected:
    bool _isCompleted = false;

private:
    std::string _description;

    DESCRIBE(MissionTemplate, Component, _description)
};

/// Base class of missions that count, perhaps over several runs. Their number must be exceeded, not just reached.
class CountingMission : public MissionTemplate {
public:
    void SetStoredValue(int savedValue) override;

protected:
    int Total() const { return _storedValue + _receivedValue; }
    std::string StatusTowards(int required) const;
    int _storedValue = 0;   // in earlier runs
    int _receivedValue = 0; // in this run

    DESCRIBE(CountingMission, MissionTemplate)
};

class CoinMission final : public CountingMission {
public:
    void UpdateMission(int coins);
    int MissionData() const override { return _inOneRun ? 0 : Total(); }
    std::string MissionStatus() const override { return StatusTowards(_requiredCoins); }

private:
    int _requiredCoins = 0;
    bool _inOneRun = false;

    DESCRIBE(CoinMission, CountingMission, _requiredCoins, _inOneRun)
};

enum class DistanceMissionType { InOneRun, InMultipleRun, NoCoin, NoPowerup };
DESCRIBE_ENUM(DistanceMissionType, InOneRun, InMultipleRun, NoCoin, NoPowerup)

class DistanceMission final : public CountingMission {
public:
    void UpdateMission(int distance, int collectedCoins, bool powerupUsed);
    int MissionData() const override { return _missionType == DistanceMissionType::InMultipleRun ? Total() : 0; }
    std::string MissionStatus() const override { return StatusTowards(_requiredDistance); }

private:
    int _requiredDistance = 0;
    DistanceMissionType _missionType{};

    DESCRIBE(DistanceMission, CountingMission, _requiredDistance, _missionType)
};

enum class CrashMissionTypes { CrashBefore, CrashBetween, CrashAfter };
DESCRIBE_ENUM(CrashMissionTypes, CrashBefore, CrashBetween, CrashAfter)

class CrashMission final : public MissionTemplate {
public:
    void UpdateMission(int distance);

private:
    CrashMissionTypes _missionType{};
    int _minDistance = 0, _maxDistance = 0;

    DESCRIBE(CrashMission, MissionTemplate, _missionType, _minDistance, _maxDistance)
};

class CollisionMission final : public MissionTemplate {
public:
    void UpdateMission(std::string_view obstacle);

private:
    std::vector<std::string> _requiredCollision;

    DESCRIBE(CollisionMission, MissionTemplate, _requiredCollision)
};

class ShopMission final : public MissionTemplate {
public:
    void UpdateMission(std::string_view bought);

private:
    std::vector<std::string> _requiredPurchase;

    DESCRIBE(ShopMission, MissionTemplate, _requiredPurchase)
};

}
