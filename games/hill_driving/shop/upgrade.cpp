#include "games/hill_driving/shop/upgrade.h"
#include "engine/text/text.h"
#include "engine/ui/toggle.h"
#include "games/hill_driving/shop/stored.h"
#include "shell/language/localized_text.h"
#include <fmt/format.h>

namespace hill_driving {

COMPONENT(Upgrade);

Upgrade::Ware Upgrade::WareOf(Kind kind) const
{
    switch (kind) {
    case Kind::Engine: return {Stored::Engine, enginePrice, TorqueTXT, priceTorqueTXT};
    case Kind::Suspension: return {Stored::Suspension, suspensionPrice, SuspensionTXT, priceSuspensionTXT};
    case Kind::Fuel: return {Stored::Fuel, fuelPrice, FuelTXT, priceFuelTXT};
    case Kind::Speed: break;
    }
    return {Stored::Speed, speedPrice, SpeedTXT, priceSpeedTXT};
}

/// Returns how many of these upgrades the child has bought for the chosen car. Each upgrade has its price in `_prices`.
int Upgrade::LevelOf(const Ware& ware) const
{
    return int(Stored::Index(Stored::Numbered(ware._key, id), ware._prices.size() + 1));
}

void Upgrade::ShowWare(const Ware& ware, int level)
{
    const bool isLast = level == int(ware._prices.size());
    ware._price->SetText(isLast ? Localized("KEY_HILL_PART_COMPLETED") : std::to_string(ware._prices[level]));
    ware._level->SetText(fmt::format("{} {} / {}", Localized("KEY_HILL_PART_LEVEL"), level, ware._prices.size()));
}

void Upgrade::OnEnable()
{
    id = GameStore::GetInt(Stored::SelectedCar);
    CoinsTXT->SetNumber(GameStore::GetInt(Stored::Coins));
    for (const Kind kind : {Kind::Engine, Kind::Suspension, Kind::Fuel, Kind::Speed}) {
        const Ware ware = WareOf(kind);
        ShowWare(ware, LevelOf(ware));
    }
    if (ControlAssist)
        ControlAssist->SetSilently(Stored::Is("Assistance"));
}

void Upgrade::Buy(Kind kind)
{
    const Ware ware = WareOf(kind);
    const int level = LevelOf(ware);
    if (level == int(ware._prices.size()))
        return;
    const int coins = GameStore::GetInt(Stored::Coins) - ware._prices[level];
    if (coins < 0) {
        Shop->Show();
        audioSource->PlayClip(Caution);
        return;
    }
    audioSource->PlayClip(BuySound);
    GameStore::Set(Stored::Coins, coins);
    GameStore::Set(Stored::Numbered(ware._key, id), level + 1);
    CoinsTXT->SetNumber(coins);
    ShowWare(ware, level + 1);
}

void Upgrade::StartGame()
{
    Loading->Show();
    GameStore::Set("AllScoreTemp", GameStore::GetInt(Stored::Coins));
    Hide();
}

void Upgrade::SetControl() { GameStore::Set("Assistance", ControlAssist->Value() ? Stored::Yes : 0); }

}
