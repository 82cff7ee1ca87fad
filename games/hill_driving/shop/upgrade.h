#pragma once
#include "engine/scene/needed.h"
#include "engine/sound/speaker.h"

namespace engine {
class Text;
class Toggle;
}

namespace hill_driving {

/// The garage, where the child buys upgrades for the chosen car.
class Upgrade final : public Component {
public:
    void EngineUpgrade() { Buy(Kind::Engine); }
    void SuspensionUpgrade() { Buy(Kind::Suspension); }
    void FuelUpgrade() { Buy(Kind::Fuel); }
    void SpeedUpgrade() { Buy(Kind::Speed); }
    void StartGame();
    void SetControl();

private:
    enum class Kind { Engine, Suspension, Fuel, Speed };
    struct Ware {
        std::string_view _key;
        const std::vector<int>& _prices;
        const Ref<Text>&_level, &_price;
    };
    void OnEnable() override;
    Ware WareOf(Kind kind) const;
    int LevelOf(const Ware& ware) const;
    void Buy(Kind kind);
    static void ShowWare(const Ware& ware, int level);

    int id = 0; // the number of the chosen car
    std::vector<int> enginePrice, fuelPrice, suspensionPrice, speedPrice;
    Needed<Text> CoinsTXT, FuelTXT;
    Ref<Text> TorqueTXT, SuspensionTXT, SpeedTXT;
    Ref<Text> priceTorqueTXT, priceSuspensionTXT, priceFuelTXT, priceSpeedTXT;
    Needed<Object> Shop; // not a shop, but the message that the child has too few coins
    Ref<Object> Loading;
    Clip BuySound, Caution;
    Needed<Speaker> audioSource;
    Ref<Toggle> ControlAssist;

    DESCRIBE(Upgrade, Component, enginePrice, fuelPrice, suspensionPrice, speedPrice, CoinsTXT, TorqueTXT,
             SuspensionTXT, FuelTXT, SpeedTXT, priceTorqueTXT, priceSuspensionTXT, priceFuelTXT, priceSpeedTXT, Shop,
             Loading, BuySound, Caution, audioSource, ControlAssist, EngineUpgrade, SuspensionUpgrade, FuelUpgrade,
             SpeedUpgrade, StartGame, SetControl)
};

}
