#include "games/make_ten/screen/buying.h"
#include "engine/text/text.h"
#include "games/make_ten/rules/user_progress.h"

namespace make_ten {

COMPONENT(PriceLabel);
COMPONENT(MonetizeButton);

static int LeftToPay(const std::string& item, const Price& price)
{
    return price.value - UserProgress::Current().GetItemPurchaseProgress(item);
}

void PriceLabel::OnCreate()
{
    UserProgress::Current().ProgressUpdate.Add(this, [this] { UpdatePrice(); });
}

void PriceLabel::SetPrice(std::string item, const make_ten::Price& price)
{
    Item = std::move(item);
    Price = price;
    UpdatePrice();
}

void PriceLabel::UpdatePrice()
{
    priceText->SetNumber(LeftToPay(Item, Price));
    coinIcon->SetShown(Price.type == PriceType::Coins);
    adsIcon->SetShown(Price.type == PriceType::Ads);
}

void MonetizeButton::OnCreate()
{
    UserProgress::Current().ProgressUpdate.Add(this, [this] { UpdateButtons(); });
}

void MonetizeButton::SetPrice(std::string item, const make_ten::Price& price)
{
    Item = std::move(item);
    Price = price;
    priceLabel->SetPrice(Item, Price);
    UpdateButtons();
    if (LeftToPay(Item, Price) <= 0)
        PurchaseComplete.Raise();
}

void MonetizeButton::UpdateButtons()
{
    const bool canPay = Price.type == PriceType::Coins && UserProgress::Current().Coins() >= Price.value;
    buy->SetShown(canPay);
    loading->SetShown(!canPay);
}

void MonetizeButton::Buy()
{
    UserProgress& progress = UserProgress::Current();
    if (progress.Coins() < Price.value)
        return;
    progress.SetCoins(progress.Coins() - Price.value);
    PurchaseComplete.Raise();
}

}
