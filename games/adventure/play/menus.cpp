#include "games/adventure/play/menus.h"
#include "backend/client/servers.h"
#include "engine/device/device.h"
#include "engine/draw/camera.h"
#include "engine/motion/tween.h"
#include "engine/scene/needed.h"
#include "engine/scene/screen.h"
#include "engine/ui/button.h"
#include "games/adventure/base/fades.h"
#include "games/adventure/base/global_value.h"
#include "games/adventure/play/adventure_player.h"
#include "games/adventure/play/controller_input.h"
#include "games/adventure/play/game_manager.h"
#include "games/host/ui_controller.h"
#include <algorithm>
#include <fmt/format.h>

namespace adventure {

COMPONENT(MenuManager);
COMPONENT(Menu_GUI);
COMPONENT(KeyUI);
COMPONENT(GroupEnemySystemUI);
COMPONENT(FloatingText);

using namespace AdventureConstant;

/// Settings for developers of the game.
class GameMode final : public Component {
public:
    bool showPassLevelButton = false;

    void OpenStoreLink()
    {
        Device::OpenAddress(Servers::Address("store"), [] { GlobalValue::isOpenRateButton.Set(1); });
    }

private:
    void OnStart() override { Time::FrameRate = _setFPS; }
    void OnFrame() override
    {
        if (!_showInfor)
            return;
        _deltaTime = Lerp(_deltaTime, Time::UnscaledFrame(), 0.1f);
        _overlay->Show();
        _overlay->SetText(fmt::format("{:.1f} ms ({:.0f} fps)  {:.0f}x{:.0f}", _deltaTime * 1000, 1 / _deltaTime,
                                      Screen::Pixels()._x, Screen::Pixels()._y));
    }
    int _setFPS = 60;
    bool _showInfor = false;
    Ref<Text> _overlay;
    float _deltaTime = 0;

    DESCRIBE(GameMode, Component, showPassLevelButton, _setFPS, _showInfor, _overlay, OpenStoreLink)
};
COMPONENT(GameMode);

// ---- MenuManager ----

static int FinishedLayouts() { return *CURRENT_LEVEL - 1; }

void MenuManager::OnStart()
{
    const GameMode* mode = FirstInScene<GameMode>();
    _passLevelButton->SetShown(mode && mode->showPassLevelButton);
    Start(StartGame(2));
}

Routine MenuManager::StartGame(float time)
{
    co_await Seconds(time - 0.5f);
    Startmenu->Get<Animator>()->SetTrigger("play");
    co_await Seconds(0.5f);
    Startmenu->Hide();
    TurnGUI(true);
    GameManager::Instance->StartGame();
}

void MenuManager::TurnGUI(bool show) { GUI->SetShown(show && !GameManager::Instance->hideGUI); }

void MenuManager::OpenSaveMe(bool open)
{
    if (open)
        After(1, [this] { SaveMe->Show(); });
    else
        SaveMe->Hide();
}

Routine MenuManager::Finishing()
{
    constexpr int LastOfBand[] = {9, 19, 29};
    const bool isBoss = LevelMapType::Instance->levelType == LEVELTYPE::BossFight;
    GUI->Hide();
    Controller->Hide();
    GameFinish->Show();
    co_await Seconds(2.2f);
    GameFinish->Hide();
    if (LevelMapType::Instance->forceLoadScene)
        BlackScreenUI::instance->Show(2);
    if (LevelMapType::Instance->forceLoadScene || !UIController::_uiController)
        co_return;
    UIController& host = *UIController::_uiController;
    host.stars = isBoss ? 3 : std::max(1, Menu_GUI::Instance().ScrollsCollected());
    if (FinishedLayouts() >= LastOfBand[host.GetDifficultyIndex()])
        host.CreateCustomPopup({._showsStars = true, ._score = *coins}, FinishedLayouts());
    else
        host.OpenPopup(GamePopups::LevelComplete, *coins, FinishedLayouts());
}

void MenuManager::GameOver()
{
    GUI->Hide();
    After(2, [] {
        if (UIController::_uiController)
            UIController::_uiController->OpenPopup(GamePopups::GameOver, *coins, FinishedLayouts());
    });
}

void MenuManager::Pause()
{
    ControllerInput::Instance->StopMove();
    if (UIController::_uiController)
        UIController::_uiController->OpenPopup(GamePopups::Setting);
}

void MenuManager::RestartGame()
{
    Time::Scale = 1;
    Loading->Show();
    MiniGameHandler::instance()->RestartLevel();
}

void MenuManager::NextLevel()
{
    GlobalValue::LevelHighest.Add(1);
    ++*CURRENT_LEVEL;
    RestartGame();
}

void MenuManager::HomeScene() { UIController::_uiController->OpenPopup(GamePopups::Quit); }
void MenuManager::ForceFinishLevel() { GameManager::Instance->GameFinish(); }

// ---- the head-up display ----

static void ShowDarts(Text& text, const std::string& counted, std::string_view unlimited)
{
    constexpr Colour Full{1, 0.44f, 0.38f, 1};
    text.SetText(LevelMapType::Instance->playerUnlimitedBullet ? unlimited : counted);
    text.SetTint(GlobalValue::Bullets() == GlobalValue::getDartLimited() ? Full : Colour{});
}

Menu_GUI& Menu_GUI::Instance() { return *MenuManager::Instance->Owner().GetBelow<Menu_GUI>(Hidden::Too); }

void Menu_GUI::OnStart()
{
    _bulletText->Owner().Parent()->SetShown(!DefaultValue::HasEndlessDarts() && Hero().Get<IRangeAttack>());
    _scrollGroup->SetShown(LevelMapType::Instance->levelType == LEVELTYPE::Normal);
    _playerHeadIcon->SetPicture(Hero().iconImage);
    _hearts->SetHearts(Hero().Health, Hero().maxHealth);
    AdventurePlayer::healthChangeEvent.Add(this, [this](int health) { _hearts->SetHearts(health, Hero().maxHealth); });
    OnFrame();
}

void Menu_GUI::OnFrame()
{
    _coinText->SetValue(*coins);
    _liveTxt->SetValue(GlobalValue::SaveLives());
    if (_bulletText->IsShown())
        ShowDarts(*_bulletText,
                  std::to_string(GlobalValue::Bullets()) + "/" + std::to_string(GlobalValue::getDartLimited()),
                  "KEY_ADVENTURE_UNLIMITED");
}

void Menu_GUI::ScrollCollectAnim(int ID)
{
    if (ID >= 1 && ID <= int(_stars.size()))
        _stars.at(size_t(ID - 1))->Show();
}

int Menu_GUI::ScrollsCollected() const
{
    return int(std::ranges::count_if(_stars, [](const Ref<Object>& star) { return star->IsOn(); }));
}

void Menu_GUI::FlyCoinFrom(Point place)
{
    if (IsShown() && Camera::Main())
        _coinText->FlyFrom(Camera::Main()->ToScreen(place).Flat());
}

class BtnDartUI final : public Component {
    void OnStart() override
    {
        Get<Button>()->_pressed.Add(this, [] { ControllerInput::Instance->RangeAttack(false); });
    }
    void OnFrame() override { ShowDarts(*_bulletTxt, std::to_string(GlobalValue::Bullets()), "-/-"); }
    Needed<Text> _bulletTxt;

    DESCRIBE(BtnDartUI, Component, _bulletTxt)
};
COMPONENT(BtnDartUI);

void KeyUI::OnEnable()
{
    Instance = this;
    Animate(*this, "got", GameManager::Instance && GameManager::Instance->isHasKey());
}

void KeyUI::Get() { Animate(*this, "get", true); }

void KeyUI::Used()
{
    Animate(*this, "use");
    Animate(*this, "get", false);
    Animate(*this, "got", false);
}

void GroupEnemySystemUI::ShowClean()
{
    _clean->Show();
    After(2, [this] {
        _clean->Hide();
        _warning->Hide();
    });
}

// ---- floating texts ----

void FloatingText::SetText(std::string_view text, Colour color, Point worldPos)
{
    _floatingText->SetText(text);
    _floatingText->SetTint(color);
    _currentPos = worldPos;
    OnLateFrame();
}

void FloatingText::OnLateFrame()
{
    if (const Camera* camera = Camera::Main())
        Owner().SetWorldPosition(camera->ToScreen(_currentPos).Flat());
}

void FloatingTextManager::ShowText(const FloatingTextParameter& para, Point ownerPosition)
{
    GameManager::Instance->ShowFloatingText(para.message, ownerPosition + para.localTextOffset, para.textColor);
}

// ---- panels ----

class Menu_StartScreen final : public Component {
    void OnStart() override { _worldTxt->SetNumber(GlobalValue::Run->levelPlaying); }
    Needed<Text> _worldTxt;

    DESCRIBE(Menu_StartScreen, Component, _worldTxt)
};
COMPONENT(Menu_StartScreen);

/// Shows the scrolls that were found, one after the other.
class Menu_Gamefinish final : public Component {
    void OnStart() override { Start(Reveal()); }
    Routine Reveal()
    {
        const bool isBoss = LevelMapType::Instance->levelType == LEVELTYPE::BossFight;
        ScrollHolder->SetShown(!isBoss);
        BossHolder->SetShown(isBoss);
        co_await Seconds(0.5f);
        for (int id = 1; !isBoss && id <= int(_scrolls.size()); ++id)
            if (GlobalValue::IsScrollLevelAte(id)) {
                _scrolls.at(size_t(id - 1))->Show();
                PlaySound(_soundScroll);
                co_await Seconds(0.5f); // short enough to show all three before the host's popup
            }
    }
    Needed<Object> ScrollHolder, BossHolder;
    std::vector<Ref<Object>> _scrolls;
    Clip _soundScroll;

    DESCRIBE(Menu_Gamefinish, Component, ScrollHolder, BossHolder, _scrolls, _soundScroll)
};
COMPONENT(Menu_Gamefinish);

class Menu_Gameover final : public Component {
    void TryAgain() { GameManager::Instance->ResetLevel(); }

    DESCRIBE(Menu_Gameover, Component, TryAgain)
};
COMPONENT(Menu_Gameover);

/// Offers to go on for coins. The game's clock stands still meanwhile.
class Menu_AskSaveMe final : public Component {
    void OnEnable() override { Start(Offer()); }

    Routine Offer()
    {
        if (GameManager::Instance->SpendLife()) {
            GameManager::Instance->Continue();
            co_return;
        }
        Time::Scale = 0;
        _btnSaveByCoin->SetUsable(GameManager::Instance->canBeSave());
        for (float left = GameManager::Instance->canBeSave() ? _timer : 0; left > 0;
             left -= _timeStep * 60 * Time::UnscaledFrame()) {
            _timerTxt->SetNumber(int(left));
            _timerImage->SetFill(left / _timer);
            co_await NextFrame();
        }
        Time::Scale = 1;
        GameManager::Instance->GameOver();
        Hide();
    }

    void SaveByCoin()
    {
        *coins -= GameManager::Instance->continueCoinCost;
        GameManager::Instance->Continue();
    }

    Needed<Text> _timerTxt;
    Needed<Image> _timerImage;
    Needed<Button> _btnSaveByCoin;
    float _timer = 3, _timeStep = 0.02f; // _timeStep is for each 1/60 s

    DESCRIBE(Menu_AskSaveMe, Component, _timerTxt, _timerImage, _btnSaveByCoin, _timer, _timeStep, SaveByCoin)
};
COMPONENT(Menu_AskSaveMe);

}
