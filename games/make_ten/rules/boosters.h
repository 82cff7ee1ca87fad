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

/// Describes a booster, such as the hammer, with which the child can remove one brick. Each booster has such a
/// description in a JSON file of its own (a data asset). The child's stored purchases contain the name of this file.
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

/// Knows how many boosters the child has on the present board. Each new round begins with the startCount of each
/// booster. Boosters that are left from the last round are lost, even if the child bought them.
class BoostersController {
public:
    static BoostersController& Instance();

    void SetBoostersConfig(BoosterConfigList list) { configs = std::move(list); }
    void SetBoosters(); // sets the stock to what a new round begins with

    static std::string ItemName(const BoosterPreset& preset);
    static int GetBoosterPurchaseCount(const BoosterPreset& preset);
    static bool IsBoosterPurchased(const BoosterPreset& preset) { return GetBoosterPurchaseCount(preset) > 0; }

    void OnBoosterPurchased(const BoosterPreset& preset);
    // Ends the use of the current booster. If `used` is true, one booster of this kind is taken out of the stock.
    void OnBoosterProceeded(bool used);

    Ref<const BoosterPreset> currentBooster;
    Event<const BoosterPreset*> BoosterPurchased;
    Event<const BoosterPreset*, bool> BoosterProceeded;
    Event<const BoosterPreset*> BoosterUpdated;

private:
    BoosterConfigList configs;
};

}
