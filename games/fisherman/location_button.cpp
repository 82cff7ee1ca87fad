#include "engine/scene/needed.h"
#include "games/fisherman/game_starter.h"
#include "games/host/store/game_store.h"

namespace fisherman {

/// The button of one lake. Despite the price, the child needn't buy the lake: it is unlocked when its button appears.
class LocationButton final : public Component {
    void OnEnable() override { Unlock(); }
    bool IsUnlocked() const { return GameStore::GetText(_name, "lock") == "unlocked"; }

    void LoadLevel(int lake)
    {
        if (IsUnlocked())
            GameStarter::Instance().ChangeLevel(lake);
    }

    void ByMe()
    {
        if (_price >= GameStore::GetInt("Coins"))
            return;
        GameStore::Add("Coins", -_price);
        Unlock();
    }

    void Unlock()
    {
        GameStore::Set(_name, "unlocked");
        _cost->SetValue(_price);
        _cost->Hide();
    }

    std::string _name; // the key under which GameStore keeps whether the lake is unlocked
    Needed<Tally> _cost;
    int _price = 0;

    DESCRIBE(LocationButton, Component, _name, _cost, _price, LoadLevel, ByMe)
};
COMPONENT(LocationButton);

}
