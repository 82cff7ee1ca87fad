#include "games/hill_driving/shop/item_select.h"
#include "engine/draw/graphic.h"
#include "engine/text/text.h"
#include "engine/ui/taps_in_vain.h"
#include "games/hill_driving/shop/stored.h"
#include "games/host/sound/mini_game_audio_manager.h"

namespace hill_driving {

COMPONENT(ItemSelect);
COMPONENT(LockedUntilBought);

void ItemSelect::OnEnable()
{
    coinsTXT->SetNumber(GameStore::GetInt(Stored::Coins));
    Mark(carsIcons, carId, int(Stored::Index(Stored::SelectedCar, carsIcons.size())));
    Mark(roadsIcons, roadId, int(Stored::Index(Stored::SelectedLevel, roadsIcons.size())));
}

void ItemSelect::Mark(const std::vector<Ref<Graphic>>& icons, int& chosen, int index)
{
    icons.at(chosen)->SetTint({});
    icons.at(index)->SetTint({245 / 255.0f, 1, 122 / 255.0f, 1});
    chosen = index;
}

void ItemSelect::Click() const { GameAudio().PlayPrimarySFXSound(clickSfx); }

void ItemSelect::SelectCar(int index)
{
    if (index == carId)
        TapsInVain::NoteInVain(); // it is chosen already
    Mark(carsIcons, carId, index);
    Click();
}

void ItemSelect::SelectRoad(int index)
{
    if (index == roadId)
        TapsInVain::NoteInVain();
    Mark(roadsIcons, roadId, index);
    Click();
}

void ItemSelect::SelectCurrent()
{
    GameStore::Set(Stored::SelectedLevel, roadId);
    GameStore::Set(Stored::SelectedCar, carId);
    Click();
    GameStore::Set("AllScoreTemp", GameStore::GetInt(Stored::Coins));
}

void LockedUntilBought::OnEnable() { _lock->SetShown(!Stored::Is(_item)); }

}
