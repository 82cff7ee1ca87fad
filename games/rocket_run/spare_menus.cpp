// Panels of the game's own menu. The host's screens replace them, so no button opens them.
#include "backend/client/servers.h"
#include "engine/device/device.h"
#include "engine/scene/needed.h"
#include "engine/text/text.h"
#include "engine/ui/button.h"
#include "games/rocket_run/counters.h"
#include "games/rocket_run/player.h"
#include "games/rocket_run/rr_ui_manager.h"
#include <charconv>

namespace rocket_run {

/// Chooses one of the rocket's skins. The object's name must be the number of the skin. All skins are free: nothing
/// takes the price that BuyPrice shows.
class SelectRocketButton final : public Component {
public:
    void ThemeClicked()
    {
        if (IsSelected())
            return;
        Sounds::Click();
        ThemeManager::instance()->ChangeRocket(_id);
    }

private:
    void OnCreate() override
    {
        const std::string_view name = Owner().NameText();
        std::from_chars(name.data(), name.data() + name.size(), _id);
    }
    void OnFrame() override { _frame->SetShown(IsSelected()); }
    bool IsSelected() const { return ThemeManager::instance()->SelectedRocket() == _id; }

    Needed<Object> _frame;
    int _id = 0;

    DESCRIBE(SelectRocketButton, Component, _frame, ThemeClicked)
};

/// The price of a skin, and an arrow if there are enough coins.
class BuyPrice final : public Component {
    void OnFrame() override
    {
        const CoinManager& coins = *CoinManager::instance();
        _priceText->SetNumber(coins._rocketUnlockPrice);
        _arrow->SetShown(coins.Coins() >= coins._rocketUnlockPrice);
    }
    Needed<Text> _priceText;
    Needed<Object> _arrow;

    DESCRIBE(BuyPrice, Component, _priceText, _arrow)
};

class ShopManager final : public Component {
public:
    void ButtonBuyCoinsClicked(int pack)
    {
        CoinManager::instance()->AddCoins(_consumables.at(size_t(pack)));
        Sounds::Play(&Sounds::_addMoney);
    }

private:
    std::vector<int> _consumables; // coins in each pack

    DESCRIBE(ShopManager, Component, _consumables, ButtonBuyCoinsClicked)
};

/// Asks for consent to the privacy policy. The OK button works only while the box is ticked.
class PrivacyPolicy final : public Component {
public:
    void AcceptClick()
    {
        Sounds::Click();
        PrivacyChangeState(!_check->IsOn());
    }
    void OkClick() { RRUIManager::instance()->MenuPrivacyPolicyChangeState(false); }
    void PrivacyPolicyClick()
    {
        Sounds::Click();
        Device::OpenAddress(Servers::Address("privacy policy"));
    }

private:
    static constexpr std::string_view Consent = "RRPrivacyConsent";

    void OnStart() override { PrivacyChangeState(GameStore::GetInt(Consent) == 1); }

    void PrivacyChangeState(bool isGiven)
    {
        GameStore::Set(Consent, int(isGiven));
        _check->SetShown(isGiven);
        _ok->SetUsable(isGiven);
    }

    Needed<Object> _check;
    Needed<Button> _ok;

    DESCRIBE(PrivacyPolicy, Component, _check, _ok, AcceptClick, OkClick, PrivacyPolicyClick)
};

COMPONENT(SelectRocketButton);
COMPONENT(BuyPrice);
COMPONENT(ShopManager);
COMPONENT(PrivacyPolicy);

}
