#include "core/extensions/collections.h"
#include "engine/motion/tween.h"
#include "engine/scene/needed.h"
#include "engine/ui/button.h"
#include "games/color_master/game_behaviour.h"
#include "games/host/store/game_store.h"

namespace color_master {

constexpr std::string_view SelectedChar = "SelectedChar";

static size_t Chosen(const std::vector<Ref<Object>>& figures)
{
    return PlaceInTurn(figures, GameStore::GetInt(SelectedChar));
}

static void ShowOnly(const std::vector<Ref<Object>>& figures, size_t shown)
{
    for (size_t i = 0; i < figures.size(); ++i)
        figures[i]->SetShown(i == shown);
}

struct PlayerBluePrint {
    std::string _name; // also the key in GameStore, where 1 means that the child has bought the figure
    int _price = 0;
    DESCRIBE_RECORD(PlayerBluePrint, _name, _price)
};

/// Shows one figure at a time. The figure shown is also the chosen one, if the child may have it.
class ShopManager final : public Component {
    void OnEnable() override { ShowFigure(Chosen(_playersModules)); }
    void Next() { ShowFigure(PlaceInTurn(_players, _current + 1)); }
    void Previous() { ShowFigure(PlaceInTurn(_players, _current - 1)); }
    bool CanPay() const { return _players.at(_current)._price < GameStore::GetInt(ColorMasterGameBehaviour::Cash); }

    void ShowFigure(size_t index)
    {
        ShowOnly(_playersModules, _current = index);
        Tween::Punch(*_playersModules.at(0)->Parent());
        const PlayerBluePrint& player = _players.at(index);
        const bool isAvailable = _allAreOpen || player._price == 0 || GameStore::GetInt(player._name) == 1;
        if (isAvailable)
            GameStore::Set(SelectedChar, int(index));
        _buyButton->SetShown(!isAvailable);
        _buyButton->SetUsable(CanPay());
        _buyButton->Get<Tally>()->SetValue(player._price);
    }

    void UnlockPlayer()
    {
        if (!CanPay())
            return;
        GameStore::Add(ColorMasterGameBehaviour::Cash, -_players.at(_current)._price);
        GameStore::Set(_players.at(_current)._name, 1);
        ShowFigure(_current);
    }

    std::vector<Ref<Object>> _playersModules;
    std::vector<PlayerBluePrint> _players;
    Needed<Button> _buyButton;
    bool _allAreOpen = true;
    size_t _current = 0;

    DESCRIBE(ShopManager, Component, _playersModules, _players, _buyButton, _allAreOpen, Next, Previous, UnlockPlayer)
};
COMPONENT(ShopManager);

/// Makes the runner look like the figure that the child has chosen in the shop.
class CharacterSelector final : public Component {
    void OnEnable() override { ShowOnly(_players, Chosen(_players)); }

    std::vector<Ref<Object>> _players;

    DESCRIBE(CharacterSelector, Component, _players)
};
COMPONENT(CharacterSelector);

}
