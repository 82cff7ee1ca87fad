#pragma once
#include "engine/core.h"

namespace submarine_runner {

/// Base class of all missions. Each subclass has an UpdateMission function of its own. MissionManager calls this
/// function when something happens that may complete the mission, such as a crash.
class MissionTemplate : public Component {
public:
    void SetCompletion(bool toValue) { _isCompleted = toValue; }
    bool IsCompleted() const { return _isCompleted; }
    const std::string& MissionDescription() const { return _description; }
    virtual void SetStoredValue(int) {}
    virtual int MissionData() const { return 0; } // returns the progress to store
    virtual std::string MissionStatus() const { return {}; }

protected:
    bool _isCompleted = false;

private:
    std::string _description;

    DESCRIBE(MissionTemplate, Component, _description)
};

/// Base class of missions that count something, in one run or over several runs. The child must get more than the
/// number in the mission's data: "Collect more than 10 coins" needs 11 coins.
class CountingMission : public MissionTemplate {
public:
    void SetStoredValue(int savedValue) override;

protected:
    int Total() const { return _storedValue + _receivedValue; }
    std::string StatusTowards(int required) const;
    int _storedValue = 0;   // counted in earlier runs
    int _receivedValue = 0; // counted in this run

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
