#include "games/hill_driving/shop/shop_list.h"
#include "engine/text/text.h"
#include "games/hill_driving/shop/stored.h"

namespace hill_driving {

COMPONENT(CarSelect);
COMPONENT(LevelSelect);
COMPONENT(CurrentSelected);

bool ShopList::IsOwned(int index) const { return Stored::Is(Stored::Numbered(Kind(), index)); }

void ShopList::OnEnable()
{
    CoinsTXT->SetNumber(GameStore::GetInt(Stored::Coins));
    for (size_t i = 0; i < locks.size(); ++i)
        locks[i]->SetShown(!IsOwned(int(i)));
    for (size_t i = 0; i < levelTexts.size(); ++i)
        levelTexts[i]->SetNumber(priceList.at(i));
}

void ShopList::GoOn()
{
    nextMenu->Show();
    currentMenu->Hide();
}

void ShopList::Select()
{
    if (!IsOwned(id))
        return;
    Choose(id, id);
    GoOn();
}

void ShopList::Buy(int index)
{
    if (IsOwned(id)) {
        Choose(id, index);
        return GoOn();
    }
    const int coins = GameStore::GetInt(Stored::Coins) - priceList.at(index);
    if (coins < 0)
        return shop->Show();
    GameStore::Set(Stored::Coins, coins);
    GameStore::Set(Stored::Numbered(Kind(), index), Stored::Yes);
    locks.at(index)->Hide();
    CoinsTXT->SetNumber(coins);
}

std::string_view CarSelect::Kind() const { return Stored::Car; }
void CarSelect::Choose(int, int pressed) const { GameStore::Set(Stored::SelectedCar, pressed); }

std::string_view LevelSelect::Kind() const { return Stored::Level; }
void LevelSelect::Choose(int focused, int) const { GameStore::Set(Stored::SelectedLevel, focused); }
void LevelSelect::OnEnable()
{
    GameStore::Set(Stored::Numbered(Stored::Level, 0), Stored::Yes);
    ShopList::OnEnable();
}

void CurrentSelected::OnFrame()
{
    constexpr float Near = 100;
    if (Distance(Owner().WorldPosition(), centerPoint->WorldPosition()) < Near)
        Owner().GetAbove<ShopList>()->Focus(id);
}

}
