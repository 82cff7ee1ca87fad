#include "games/kit/shop/shop.h"
#include "core/extensions/collections.h"
#include "engine/motion/tween.h"
#include "games/host/sound/audio_controller.h"
#include "games/host/store/game_store.h"
#include "games/kit/meters.h"
#include "shell/screens/ui_manager.h"

COMPONENT(TooFewCoinsPopup);
COMPONENT(FigureChooser);

bool Pay(int price, std::string_view purse)
{
    if (GameStore::GetInt(purse) < price) {
        UIManager::LoadUI<TooFewCoinsPopup>();
        return false;
    }
    GameStore::Add(purse, -price);
    AudioController::Current().PlayCoinCollected();
    return true;
}

void FigureChooser::OnEnable()
{
    _shown = std::max(GameStore::GetInt(_key), 0);
    Browse(0);
}

void FigureChooser::Browse(int steps)
{
    _shown = int(PlaceInTurn(_figures, _shown + steps));
    const FigureForSale& figure = _figures.at(size_t(_shown));
    const bool isOwned = figure._price == 0 || GameStore::Has(OwnedKey());
    _picture->SetPicture(figure._picture);
    _price->SetNumber(figure._price);
    _coins->SetNumber(GameStore::GetInt(_purse));
    _play->SetShown(isOwned);
    _buy->SetShown(!isOwned);
    _lock->SetShown(!isOwned);
    Tween::Punch(_picture->Owner());
}

void FigureChooser::Buy()
{
    if (!Pay(_figures.at(size_t(_shown))._price, _purse))
        return;
    GameStore::Set(OwnedKey(), 1);
    Burst("Confetti", _picture->Owner(), 2);
    Browse(0);
}

void FigureChooser::Choose()
{
    GameStore::Set(_key, _shown);
    _chosen.Raise(_shown);
}
