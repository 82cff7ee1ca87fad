#include "engine/motion/tween.h"
#include "games/host/store/game_store.h"

namespace color_master {

constexpr std::string_view SelectedChar = "SelectedChar";

static void ShowChosen(const std::vector<Ref<Object>>& figures)
{
    const size_t chosen = size_t(GameStore::GetInt(SelectedChar)) % figures.size();
    for (size_t i = 0; i < figures.size(); ++i)
        figures[i]->SetShown(i == chosen);
}

/// Every figure is open to every child: the one that shows is chosen.
class ShopManager final : public Component {
    void OnEnable() override { ShowChosen(_playersModules); }
    void Next() { Browse(1); }
    void Previous() { Browse(-1); }

    void Browse(int steps)
    {
        const int count = int(_playersModules.size());
        GameStore::Set(SelectedChar, (GameStore::GetInt(SelectedChar) + count + steps) % count);
        ShowChosen(_playersModules);
        Tween::Punch(*_playersModules.front()->Parent());
    }

    std::vector<Ref<Object>> _playersModules;

    DESCRIBE(ShopManager, Component, _playersModules, Next, Previous)
};
COMPONENT(ShopManager);

/// On the runner.
class CharacterSelector final : public Component {
    void OnEnable() override { ShowChosen(_players); }

    std::vector<Ref<Object>> _players;

    DESCRIBE(CharacterSelector, Component, _players)
};
COMPONENT(CharacterSelector);

}
