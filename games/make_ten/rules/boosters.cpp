#include "games/make_ten/rules/boosters.h"
#include "games/make_ten/rules/user_progress.h"

namespace make_ten {

COMPONENT(BoosterPreset);

BoostersController& BoostersController::Instance()
{
    static BoostersController instance;
    return instance;
}

std::string BoostersController::ItemName(const BoosterPreset& preset)
{
    return UserProgress::Current().CurrentGameId() + std::string(preset.Owner().NameText());
}

int BoostersController::GetBoosterPurchaseCount(const BoosterPreset& preset)
{
    return UserProgress::Current().GetItemsPurchasedCount(ItemName(preset));
}

void BoostersController::SetBoosters()
{
    for (const auto& [booster, startCount] : configs) {
        UserProgress& progress = UserProgress::Current();
        progress.RemoveAllItemPurchase(ItemName(*booster));
        progress.Save();
        for (int i = 0; i < startCount; ++i)
            progress.OnItemPurchased(ItemName(*booster));
        BoosterUpdated.Raise(booster.Get());
    }
}

void BoostersController::OnBoosterPurchased(const BoosterPreset& preset)
{
    for (int i = 0; i < preset.CountToBuy; ++i)
        UserProgress::Current().OnItemPurchased(ItemName(preset));
    BoosterPurchased.Raise(&preset);
}

void BoostersController::OnBoosterProceeded(bool used)
{
    const Ref<const BoosterPreset> booster = currentBooster;
    if (used && booster) {
        UserProgress::Current().RemoveItemPurchase(ItemName(*booster));
        UserProgress::Current().SetItemPurchaseProgress(ItemName(*booster), 0);
    }
    BoosterProceeded.Raise(booster.Get(), used);
}

}
