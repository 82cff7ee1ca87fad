#include "engine/scene/needed.h"
#include "games/fisherman/game_starter.h"
#include "games/host/store/game_store.h"

namespace fisherman {

/// Leads to one lake. A lake opens as soon as its button shows.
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

    std::string _name; // its key in the store
    Needed<Tally> _cost;
    int _price = 0;

    DESCRIBE(LocationButton, Component, _name, _cost, _price, LoadLevel, ByMe)
};
COMPONENT(LocationButton);

}
