#include "games/make_ten/screen/booster_button.h"
#include "engine/text/text.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "games/make_ten/board/base_game_controller.h"
#include "games/make_ten/board/sorting_order.h"
#include "games/make_ten/screen/buying.h"

namespace make_ten {

COMPONENT(BoosterButton);
COMPONENT(BoostersPanel);

void BoosterButton::OnCreate()
{
    BoostersController& boosters = BoostersController::Instance();
    const auto update = [this](const BoosterPreset* changed) {
        if (changed == preset.Get())
            UpdateButton();
    };
    boosters.BoosterPurchased.Add(this, update);
    boosters.BoosterUpdated.Add(this, update);
    boosters.BoosterProceeded.Add(this, [this](const BoosterPreset*, bool) { UpdateButton(); });
}

void BoosterButton::SetUp(const BoosterPreset& booster, bool mayBuy)
{
    preset = &booster;
    canBuy = mayBuy;
    icon->SetPicture(booster.Icon);
    UpdateButton();
}

void BoosterButton::UpdateButton()
{
    const int stock = BoostersController::GetBoosterPurchaseCount(*preset);
    countText->SetNumber(stock);
    counter->SetShown(stock > 0);
    counterEmpty->SetShown(stock == 0);
    button->SetUsable(_takesClicks && (stock > 0 || canBuy));
}

void BoosterButton::SetUsable(bool usable)
{
    _takesClicks = usable;
    UpdateButton();
}

void BoosterButton::OnClick()
{
    const bool isOwned = BoostersController::IsBoosterPurchased(*preset);
    if (isOwned)
        SetSortingOrder(Owner(), BaseGameController::HighlightSortingOrder);
    Select.Raise(*preset, isOwned);
}

void BoosterButton::Lower()
{
    SetSortingOrder(Owner(), 0);
    UpdateButton();
}

void BoostersPanel::OnCreate()
{
    monetizeButton->PurchaseComplete.Add(this, [this] {
        Hide();
        BoostersController::Instance().OnBoosterPurchased(*preset);
    });
}

void BoostersPanel::Offer(const BoosterPreset& booster)
{
    preset = &booster;
    Show();
    icon->SetPicture(booster.Icon);
    description->SetText(booster.Description);
    count->SetText("x " + std::to_string(booster.CountToBuy));
    monetizeButton->SetPrice(BoostersController::ItemName(booster), booster.Price);
}

}
