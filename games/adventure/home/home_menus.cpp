#include "engine/motion/animation.h"
#include "engine/scene/needed.h"
#include "engine/text/text.h"
#include "engine/ui/button.h"
#include "games/adventure/base/contract.h"
#include "games/adventure/base/fades.h"
#include "games/adventure/base/global_value.h"
#include "games/adventure/home/character_switch.h"
#include "games/host/base_game_behaviour.h"
#include <algorithm>
#include <limits>

namespace adventure {

using namespace AdventureConstant;

/// The adventure's own home: start menu, map, shop and settings. The app never opens it, because the app has a start
/// screen for all games.
class MainMenuHomeScene final : public Component {
public:
    static inline Ref<MainMenuHomeScene> Instance;
    void OpenSettings(bool show) { Open(show ? Settings : StartMenu); }
    void OpenShop(bool show) { Open(show ? Shop : StartMenu); }
    void OpenWorldChoose() { Open(WorldsChoose); }
    void OpenStartMenu() { Open(StartMenu); }
    void LoadScene() { Open(LoadingScreen); }
    void Exit()
    {
        if (BaseGameBehaviour* game = BaseGameBehaviour::Running())
            game->OnClickQuit();
    }

private:
    void OnCreate() override { Instance = this; }

    void OnStart() override
    {
        OpenStartMenu();
        const Ref<DefaultValue> defaults = DefaultValue::Instance;
        if (GlobalValue::isSetDefaultValue.Get() || !defaults)
            return;
        GlobalValue::isSetDefaultValue.Set(1);
        GlobalValue::SetBullets(defaults->defaultBulletMax ? std::numeric_limits<int>::max() : defaults->defaultBullet);
        GlobalValue::storeGod.Set(defaults->defaultGodItem);
        GlobalValue::SetSaveLives(defaults->defaultLives);
    }

    void Open(const Ref<Object>& panel)
    {
        for (const Ref<Object>& any : {StartMenu, WorldsChoose, LoadingScreen, Shop, Settings})
            any->SetShown(any == panel);
    }

    Needed<Object> StartMenu, WorldsChoose, LoadingScreen, Shop, Settings;

    DESCRIBE(MainMenuHomeScene, Component, StartMenu, WorldsChoose, LoadingScreen, Shop, Settings, OpenSettings,
             OpenShop, OpenWorldChoose, OpenStartMenu, LoadScene, Exit)
};
COMPONENT(MainMenuHomeScene);

class MainMenu_Level final : public Component {
    void OnStart() override
    {
        const int highest = GlobalValue::LevelHighest.Get();
        const bool isOpen = _levelNumber <= highest;
        Get<Button>()->SetUsable(isOpen);
        _imgLock->SetShown(!isOpen);
        _imgOpen->SetShown(_levelNumber == highest);
        if (Animation* beckons = Get<Animation>(); beckons && _levelNumber == highest)
            beckons->Play();
        _imgPass->SetShown(_levelNumber < highest);
        TextLevel->SetShown(isOpen);
        TextLevel->SetNumber(_levelNumber);
        for (int id = 1; id <= int(_stars.size()); ++id)
            _stars.at(size_t(id - 1))
                ->SetShown(isOpen && !_disableStarGroup && GlobalValue::IsScrollLevelAte(_levelNumber, id));
    }

    void LoadScene()
    {
        GlobalValue::Run->levelPlaying = _levelNumber;
        MainMenuHomeScene::Instance->LoadScene();
    }

    int _levelNumber = 1;
    bool _disableStarGroup = false;
    Needed<Object> _imgLock, _imgOpen, _imgPass;
    Needed<Text> TextLevel;
    std::vector<Ref<Object>> _stars;

    DESCRIBE(MainMenu_Level, Component, _levelNumber, _disableStarGroup, _imgLock, _imgOpen, _imgPass, TextLevel,
             _stars, LoadScene)
};
COMPONENT(MainMenu_Level);

class MainMenu_World final : public Component {
    void OnStart() override
    {
        Locked->SetShown(_worldNumber > GlobalValue::WorldReached.Get());
        Get<Button>()->SetUsable(!Locked->IsOn());
    }
    int _worldNumber = 1;
    Needed<Object> Locked;

    DESCRIBE(MainMenu_World, Component, _worldNumber, Locked)
};
COMPONENT(MainMenu_World);

static bool Pays(int price)
{
    if (*coins < price)
        return false;
    *coins -= price;
    return true;
}

class MainMenu_CharacterChoose final : public Component {
    std::string Key() const { return "Character" + std::to_string(_characterID); }
    bool IsUnlocked() const { return _unlockDefault || GameStore::GetInt(Key()) == 1; }

    void OnStart() override { _pricetxt->SetNumber(_price); }
    void OnFrame() override
    {
        UnlockButton->SetShown(!IsUnlocked());
        _state->SetShown(IsUnlocked());
        _state->SetText(GlobalValue::ChosenCharacterID.Get() == _characterID ? "KEY_ADVENTURE_EQUIPPED"
                                                                             : "KEY_ADVENTURE_EQUIP");
    }

    void Pick()
    {
        if (IsUnlocked()) {
            GlobalValue::ChosenCharacterID.Set(_characterID);
            CharacterHolder::Instance->GetPickedCharacter();
        } else if (Pays(_price))
            GameStore::Set(Key(), 1);
    }

    int _characterID = 1, _price = 0;
    bool _unlockDefault = false;
    Needed<Object> UnlockButton;
    Needed<Text> _pricetxt;
    Ref<Text> _state;

    DESCRIBE(MainMenu_CharacterChoose, Component, _characterID, _price, _unlockDefault, UnlockButton, _pricetxt, _state,
             Pick)
};
COMPONENT(MainMenu_CharacterChoose);

/// Sells lives and darts, one by one.
class MainMenuShopItems final : public Component {
    void OnStart() override
    {
        _livePriceTxt->SetNumber(DefaultValue::Instance->livePrice);
        _bulletPriceTxt->SetNumber(DefaultValue::Instance->bulletPrice);
        _normalBtn->SetShown(!DefaultValue::HasEndlessDarts());
    }
    void OnFrame() override
    {
        _livesTxt->SetNumber(GlobalValue::SaveLives());
        _bulletTxt->SetText(DefaultValue::HasEndlessDarts() ? "KEY_ADVENTURE_MAX" : "KEY_ADVENTURE_REMAIN");
        if (!DefaultValue::HasEndlessDarts())
            _bulletTxt->SetText(std::string(_bulletTxt->Written()) + " " + std::to_string(GlobalValue::Bullets()));
        _coinsTxt->SetNumber(*coins);
    }
    bool Sells(int price)
    {
        const bool isPaid = Pays(price);
        isPaid ? PlaySound(_boughtSound) : _notEnoughCoins->Show();
        return isPaid;
    }
    void BuyLive()
    {
        if (Sells(DefaultValue::Instance->livePrice))
            GlobalValue::SetSaveLives(GlobalValue::SaveLives() + 1);
    }
    void BuyBullet()
    {
        if (GlobalValue::Bullets() < GlobalValue::getDartLimited() && Sells(DefaultValue::Instance->bulletPrice))
            GlobalValue::SetBullets(GlobalValue::Bullets() + 1);
    }

    Needed<Text> _livePriceTxt, _bulletPriceTxt, _livesTxt, _bulletTxt, _coinsTxt;
    Needed<Object> _normalBtn, _notEnoughCoins;
    Clip _boughtSound;

    DESCRIBE(MainMenuShopItems, Component, _livePriceTxt, _bulletPriceTxt, _livesTxt, _bulletTxt, _coinsTxt, _normalBtn,
             _notEnoughCoins, _boughtSound, BuyLive, BuyBullet)
};
COMPONENT(MainMenuShopItems);

/// Sells many lives at once.
class ShopItemUI final : public Component {
    void Buy()
    {
        if (GlobalValue::SaveLives() > 99 || !Pays(_price))
            return;
        GlobalValue::SetSaveLives(GlobalValue::SaveLives() + _rewarded);
        PlaySound(_soundRewarded);
    }
    int _rewarded = 100, _price = 100;
    Clip _soundRewarded;

    DESCRIBE(ShopItemUI, Component, _rewarded, _price, _soundRewarded, Buy)
};
COMPONENT(ShopItemUI);

/// The pages of the map, which turn behind a black screen. It opens at the page with the highest level.
class MapControllerUI final : public CharacterSwitch {
    void OnEnable() override { Open(GlobalValue::LevelHighest.Get() / std::max(_levelPerBlock, 1)); }

    void TurnTo(int page) override
    {
        if (!_turning)
            _turning = Start(Turning(page));
    }

    Routine Turning(int page)
    {
        BlackScreenSprite::instance->Show(0.1f);
        co_await Seconds(0.1f);
        Open(page);
        BlackScreenSprite::instance->Hide(0.1f);
    }

    int _levelPerBlock = 10;
    Ref<Job> _turning;

    DESCRIBE(MapControllerUI, CharacterSwitch, _levelPerBlock)
};
COMPONENT(MapControllerUI);

class MainMenuHelper final : public Component {
    void OnStart() override { HideHelper(); }
    void ShowHelper() { Helper->Show(); }
    void HideHelper() { Helper->Hide(); }
    Needed<Object> Helper;

    DESCRIBE(MainMenuHelper, Component, Helper, ShowHelper, HideHelper)
};
COMPONENT(MainMenuHelper);

/// For the button that leads to the story. Shows the loading panel without choosing a level.
class OpenScene final : public Component {
    void Open()
    {
        GlobalValue::Run->levelPlaying = -1;
        MainMenuHomeScene::Instance->LoadScene();
    }

    DESCRIBE(OpenScene, Component, Open)
};
COMPONENT(OpenScene);

}
