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

/// A tool of which the child has a stock. A data asset (a JSON file of shared data); saved games refer to it by its
/// name.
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
    void SetBoosters(); // sets the stock with which a round begins

    static std::string ItemName(const BoosterPreset& preset);
    static int GetBoosterPurchaseCount(const BoosterPreset& preset);
    static bool IsBoosterPurchased(const BoosterPreset& preset) { return GetBoosterPurchaseCount(preset) > 0; }

    void OnBoosterPurchased(const BoosterPreset& preset);
    void OnBoosterProceeded(bool used); // true: the child has used the current booster; false: it is still in stock

    Ref<const BoosterPreset> currentBooster;
    Event<const BoosterPreset*> BoosterPurchased;
    Event<const BoosterPreset*, bool> BoosterProceeded;
    Event<const BoosterPreset*> BoosterUpdated;

private:
    BoosterConfigList configs;
};

}
