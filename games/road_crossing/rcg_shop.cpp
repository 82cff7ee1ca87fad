#include "engine/scene/needed.h"
#include "engine/text/text.h"
#include "games/host/store/game_store.h"

namespace road_crossing {

struct RCGShopItem {
    Needed<Graphic> _itemButton; // with a text "TextPrice"
    int _lockState = 0;          // 1: bought
    int _costToUnlock = 100;
    std::string _playerPrefsName = "FroggyUnlock";
    DESCRIBE_RECORD(RCGShopItem, _itemButton, _lockState, _costToUnlock, _playerPrefsName)
};

/// Sells characters for the coins that the child has saved from earlier runs.
class RCGShop final : public Component {
public:
    void BuyItem(int index)
    {
        RCGShopItem& item = _shopItems.at(size_t(index));
        if (item._lockState < 1) {
            if (_coinsLeft < item._costToUnlock)
                return;
            GameStore::Set(item._playerPrefsName, 1);
            GameStore::Set(_coinsPlayerPrefs, _coinsLeft -= item._costToUnlock);
        }
        SelectItem(index);
        Refresh();
    }

    void SelectItem(int index) { GameStore::Set(Selection, _currentItem = index); }

private:
    static constexpr std::string_view Selection = "CurrentPlayer";

    void OnEnable() override
    {
        _coinsLeft = GameStore::GetInt(_coinsPlayerPrefs, _coinsLeft);
        _currentItem = GameStore::GetInt(Selection, _currentItem);
        Refresh();
    }

    void Refresh()
    {
        _coinsText->SetNumber(_coinsLeft);
        for (int index = 0; RCGShopItem & item : _shopItems) {
            item._lockState = GameStore::GetInt(item._playerPrefsName, item._lockState);
            const bool isLocked = item._lockState < 1;
            Text& price = *item._itemButton->Find<Text>("TextPrice");
            price.SetNumber(item._costToUnlock);
            price.SetShown(isLocked);
            item._itemButton->SetTint(index++ == _currentItem && !isLocked ? _selectedColor : _unselectedColor);
        }
    }

    int _coinsLeft = 0;
    Needed<Text> _coinsText;
    std::string _coinsPlayerPrefs = "Coins";
    std::vector<RCGShopItem> _shopItems;
    int _currentItem = 0;
    Colour _unselectedColor{0.6f, 0.6f, 0.6f, 1}, _selectedColor;

    DESCRIBE(RCGShop, Component, _coinsLeft, _coinsText, _coinsPlayerPrefs, _shopItems, _currentItem, _unselectedColor,
             _selectedColor, BuyItem, SelectItem)
};

COMPONENT(RCGShop);

}
