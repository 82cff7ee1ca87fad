#include "core/arabic/rtl_text.h"
#include "core/extensions/collections.h"
#include "engine/motion/tween.h"
#include "engine/scene/needed.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/slider.h"
#include "games/block_puzzle/game_area.h"
#include "games/block_puzzle/game_manager.h"
#include "games/block_puzzle/menu_tool.h"
#include "games/kit/levels.h"
#include "games/kit/meters.h"
#include "games/kit/shop/shop.h"
#include "shell/screens/ui_manager.h"
#include <algorithm>
#include <fmt/format.h>

namespace block_puzzle {

static GameManager& Game() { return *GameManager::Instance(); }
static int CoinsLeft() { return CurrencyManager::Instance()->GetAmount(Coins); }

/// Shows one screen at a time, and remembers the way back. Each child object of `_screens` is a screen, and its name is
/// the screen's id. This class also runs the top bar.
class ScreenManager final : public SingletonComponent<ScreenManager> {
public:
    void Show(Name id)
    {
        _way.erase(std::ranges::find(_way, id), _way.end()); // opening an earlier screen goes back to it
        _way.push_back(id);
        for (size_t i = 0; i < _screens->ChildCount(); ++i)
            _screens->Child(i).SetShown(_screens->Child(i)._name == id);
        _back->SetShown(_way.size() > 1);
        _sign->SetShown(_way.size() > 1);
    }
    void Back()
    {
        const bool awaitsPopup = _way.back() == "game" && Game().IsActiveLevelComplete();
        if (_way.size() > 1 && !awaitsPopup)
            Show(_way[_way.size() - 2]);
    }
    void SetTitle(std::string_view title) { _title->SetText(title); }
    void Open(Name id) { Show(id); } // for buttons

private:
    void OnStart() override
    {
        Show("main");
        _purse->SetValue(CoinsLeft());
        CurrencyManager::Instance()->OnCurrencyChanged.Add(this,
                                                           [this](std::string_view) { _purse->SetValue(CoinsLeft()); });
        Game().LevelStarted.Add(this, [this] {
            Show("game");
            SetTitle(fmt::format("{} {}", RtlText::LookUp("KEY_GAME_LEVEL"), Game().ActiveLevelData->LevelIndex + 1));
            _screens->GetBelow<GameArea>()->SetupLevel();
        });
    }

    Needed<Object> _screens, _back, _sign;
    Needed<Text> _title;
    Needed<Tally> _purse;
    std::vector<Name> _way;

    DESCRIBE(ScreenManager, SingletonComponent<ScreenManager>, _screens, _back, _sign, _title, _purse, Open, Back)
};

class PackLevelsScreen final : public Component {
public:
    void PackSelected(const PackInfo& pack)
    {
        _pack = &pack;
        ScreenManager::Instance()->Show("pack_levels");
    }

private:
    void OnEnable() override
    {
        std::vector<int> stars;
        for (const LevelData& level : _pack->LevelDatas()) {
            const bool isCompleted = level.LevelIndex < Game().CompletedLevels(_pack->packId);
            stars.push_back(Game().IsLevelLocked(level) ? LevelTile::Locked : isCompleted ? 3 : 0);
        }
        _levels->Fill(std::move(stars));
        ScreenManager::Instance()->SetTitle(_pack->packName);
    }
    void Choose(int index) { Game().StartLevel(*_pack, _pack->LevelDatas().at(size_t(index))); }

    Needed<LevelPages> _levels;
    Maybe<const PackInfo> _pack;

    DESCRIBE(PackLevelsScreen, Component, _levels, Choose)
};

class PurchasePackPopup final : public Component {
public:
    void Offer(const BundleInfo& bundle, const PackInfo& pack)
    {
        _pack = &pack;
        _question->SetText(fmt::format(fmt::runtime(RtlText::LookUp("KEY_BLOCKS_UNLOCK")),
                                       RtlText::LookUp(bundle.bundleName), RtlText::LookUp(pack.packName)));
        _price->SetText(fmt::format("x {}", pack.unlockCoinsAmount));
        Show();
    }

private:
    void Confirm()
    {
        Hide();
        if (Game().TryUnlockPackWithCoins(*_pack))
            _levels->PackSelected(*_pack);
        else
            UIManager::LoadUI<TooFewCoinsPopup>();
    }

    Needed<Text> _question, _price;
    Needed<PackLevelsScreen> _levels;
    Maybe<const PackInfo> _pack;

    DESCRIBE(PurchasePackPopup, Component, _question, _price, _levels, Confirm)
};

/// Lets the child choose a pack. One group of packs (a BundleInfo) is shown at a time.
class BundleScreen final : public Component {
    const BundleInfo& Bundle() const { return Game().BundleInfos()[_bundle]; }

    void OnEnable() override
    {
        ScreenManager::Instance()->SetTitle("KEY_BLOCKS_BUNDLES");
        if (_list)
            _list->Destroy();
        MakeList();
    }
    void MakeList()
    {
        _list = &Copy(*_listTemplate, _window.Get());
        _bundleName->SetText(Bundle().bundleName);
        for (const PackInfo& pack : Bundle().packInfos) {
            Object& item = Copy(*_item, _list.Get());
            const bool isLocked = Game().IsPackLocked(pack);
            item.Find<Text>("Name")->SetText(pack.packName);
            item.Find<Image>("Picture")->SetPicture(pack._picture);
            item.Find<Text>("Price/Number")->SetNumber(pack.unlockCoinsAmount);
            item.Find("Price")->SetShown(isLocked);
            item.Find("Progress")->SetShown(!isLocked);
            item.Find<Slider>("Progress")
                ->SetSilently(float(Game().CompletedLevels(pack.packId)) / float(pack.levelFiles.size()));
            item.Get<Button>()->_click.Add(this, [this, &pack] { ChoosePack(pack); });
        }
    }
    void Switch(int step)
    {
        constexpr float Seconds = 0.3f;
        if (_sliding.IsRunning())
            return;
        const auto& bundles = Game().BundleInfos();
        const Point way{_window->Size()._x * float(step), 0};
        _bundle = PlaceInTurn(bundles, _bundle + step);
        _list->Get<CanvasGroup>()->SetTakesTouches(false);
        Tween::MoveAnchored(*_list, way, Seconds);
        _list->DestroyAfter(Seconds);
        MakeList();
        _list->SetAnchored(-way);
        _sliding = Tween::MoveAnchored(*_list, {}, Seconds);
    }
    void ChoosePack(const PackInfo& pack)
    {
        Game().IsPackLocked(pack) ? _purchase->Offer(Bundle(), pack) : _levels->PackSelected(pack);
    }

    // For the main screen's three buttons.
    void ShowSquare() { ShowKind(0); }
    void ShowTriangle() { ShowKind(1); }
    void ShowPolygone() { ShowKind(2); }
    void ShowKind(size_t bundle)
    {
        if (_sliding.IsRunning())
            return;
        _bundle = bundle;
        ChoosePack(Bundle().packInfos.at(size_t(Owner().GetAbove<BlockPuzzleMenuTool>()->indexOfDifficulty)));
    }

    Needed<Object> _window, _listTemplate, _item;
    Ref<Object> _list;
    Needed<Text> _bundleName;
    Needed<PackLevelsScreen> _levels;
    Needed<PurchasePackPopup> _purchase;
    size_t _bundle = 0;
    Tween _sliding;

    DESCRIBE(BundleScreen, Component, _window, _listTemplate, _item, _bundleName, _levels, _purchase, Switch,
             ShowSquare, ShowTriangle, ShowPolygone)
};

class GameScreen final : public Component {
    void OnCreate() override
    {
        Game().ActiveLevelCompleted.Add(this, [this] { _area->Cheer(); });
        CurrencyManager::Instance()->OnCurrencyChanged.Add(this, [this](std::string_view) { TintHintButton(); });
        _hintPrice->SetNumber(Game().hintCoinCost);
        TintHintButton();
    }
    void TintHintButton() { _hintButton->SetTint(CoinsLeft() < Game().hintCoinCost ? _tooDear : Colour{}); }
    void OnHintClicked()
    {
        if (const std::optional<size_t> shape = Game().TryUseHint())
            _area->DisplayHint(*shape);
    }
    void OnResetClicked()
    {
        if (!Game().IsActiveLevelComplete())
            Game().ResetActiveLevel();
    }

    Needed<GameArea> _area;
    Needed<Graphic> _hintButton;
    Needed<Text> _hintPrice;
    Colour _tooDear;

    DESCRIBE(GameScreen, Component, _area, _hintButton, _hintPrice, _tooDear, OnHintClicked, OnResetClicked)
};

COMPONENT(ScreenManager);
COMPONENT(PackLevelsScreen);
COMPONENT(PurchasePackPopup);
COMPONENT(BundleScreen);
COMPONENT(GameScreen);

}
