#pragma once
#include "engine/core.h"

namespace make_ten {

enum class PriceType { Coins, Ads };
DESCRIBE_ENUM(PriceType, Coins, Ads)

struct Price {
    PriceType type{};
    int value = 0;
    DESCRIBE_RECORD(Price, type, value)
};

enum class BoosterType { ClearBrick = 1 };
DESCRIBE_ENUM(BoosterType, ClearBrick)

/// A tool that the child holds in stock. A data asset; its name is part of what is kept.
class BoosterPreset final : public Component {
public:
    BoosterType Type = BoosterType::ClearBrick;
    Picture Icon;
    std::string Description;
    make_ten::Price Price;
    int CountToBuy = 1;

private:
    DESCRIBE(BoosterPreset, Component, Type, Icon, Description, Price, CountToBuy)
};

struct BoosterConfig {
    Ref<BoosterPreset> booster;
    int startCount = 0;
    DESCRIBE_RECORD(BoosterConfig, booster, startCount)
};
using BoosterConfigList = std::vector<BoosterConfig>;

/// The boosters in stock. Every game has its own, and every new round begins with the same number of them.
class BoostersController {
public:
    static BoostersController& Instance();

    void SetBoostersConfig(BoosterConfigList list) { configs = std::move(list); }
    void SetBoosters(); // what a round begins with

    static std::string ItemName(const BoosterPreset& preset);
    static int GetBoosterPurchaseCount(const BoosterPreset& preset);
    static bool IsBoosterPurchased(const BoosterPreset& preset) { return GetBoosterPurchaseCount(preset) > 0; }

    void OnBoosterPurchased(const BoosterPreset& preset);
    void OnBoosterProceeded(bool used); // the current one

    Ref<const BoosterPreset> currentBooster;
    Event<const BoosterPreset*> BoosterPurchased;
    Event<const BoosterPreset*, bool> BoosterProceeded;
    Event<const BoosterPreset*> BoosterUpdated;

private:
    BoosterConfigList configs;
};

}
