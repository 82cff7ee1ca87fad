#include "games/hexa_puzzle/ui_controller.h"
#include "core/extensions/collections.h"
#include "engine/motion/animator.h"
#include "engine/motion/tween.h"
#include "engine/ui/input.h"
#include "games/hexa_puzzle/game_play_ui.h"
#include "games/hexa_puzzle/localization.h"
#include "games/hexa_puzzle/profile.h"
#include "games/host/game_launcher.h"
#include <algorithm>
#include <optional>

namespace hexa_puzzle {

/// The mode that the child has played last. A restart begins the same mode again.
static ThisSitting<std::optional<GameMode>> lastMode;

/// The host's UIController under another name: in this game's data files, "UIController" is the game's own.
class HostController final : public ::UIController {
    DESCRIBE(HostController, ::UIController)
};

class HexapuzzleSplash final : public GameLauncher {
    LaunchRules Rules() const override { return {._prefix = "HPG", ._hasFirstRun = false, ._highscoreIsCoins = true}; }
    void OnClickStart() override
    {
        GameLauncher::OnClickStart();
        const bool isAgain = BaseGameBehaviour::IsRestart();
        UIController::Instance().LoadGamePlay(isAgain ? lastMode->value_or(GameMode::Timed) : GameMode::Timed);
    }

    DESCRIBE(HexapuzzleSplash, GameLauncher)
};

COMPONENT(HostController);
COMPONENT(HexapuzzleSplash);
COMPONENT(UIController);
COMPONENT(CommonMessageScreen);
COMPONENT(TipView);

// ---- the stack of screens ----

void UIController::LoadGamePlay(GameMode mode)
{
    *lastMode = mode;
    Deactivate("HomeScreen");
    if (!GameStore::Has("tutorialShown")) {
        cachedSelectedMode = mode;
        return Activate("GamePlay_Tutorial");
    }
    Deactivate("GamePlay_Tutorial");
    Activate("GamePlay");
    ScreenNamed("GamePlay").Get<GamePlayUI>()->StartGamePlay(mode);
}

void UIController::Activate(Name name, bool push)
{
    Object& screen = ScreenNamed(name);
    if (push) {
        std::erase(screenStack, name);
        screenStack.push_back(name);
    }
    screen.MoveLast();
    screen.Show();
    if (Animator* animator = screen.Get<Animator>())
        animator->Play("Open");
}

void UIController::Deactivate(Name name)
{
    Animator* animator = ScreenNamed(name).Get<Animator>();
    if (!animator)
        return Pop(name);
    animator->Play("Close");
    After(0.3f, [this, animator, name] {
        if (animator->State() == Name("Close")) // else it was opened again meanwhile
            Pop(name);
    });
}

void UIController::Pop(Name screen)
{
    ScreenNamed(screen).Hide();
    std::erase(screenStack, screen);
    if (std::erase(orderedPopupStack, screen) > 0)
        ShowNextPopup();
    After(0.1f, [this] { DisableCurrencyBalanceButton(); });
}

void UIController::Queue(Name popup)
{
    orderedPopupStack.push_back(popup);
    ShowNextPopup();
}

void UIController::ShowNextPopup()
{
    if (!orderedPopupStack.empty() && !ScreenNamed(orderedPopupStack.front()).IsOn())
        Activate(orderedPopupStack.front());
}

void UIController::OnFrame()
{
    if (!Input::WentDown(Key::Escape) || Time::Scale == 0 || screenStack.empty() ||
        !InputManager::Instance().canInput())
        return;
    const bool isHome = Peek() == Name("HomeScreen");
    const bool canClose = IsOneOf(Peek().Text(), "SelectLangauge", "SelectMode", "PauseGame", "ReviewAppScreen",
                                  "Settings", "CommonMessageScreen");
    if ((isHome || canClose) && Input::TakeBackKey())
        isHome ? AskToQuit() : Deactivate(Peek());
}

// ---- dialogs and tips ----

void UIController::AskToQuit()
{
    const LocalizationManager& texts = LocalizationManager::Instance();
    ShowDialogue({.messageType = CommonDialogueMessageType::Confirmation,
                  .title = texts.GetTextWithTag("txtQuitTitle"),
                  .message = texts.GetTextWithTag("txtQuitConfirm"),
                  .positiveTag = "txtNo",
                  .negativeTag = "txtYes",
                  .onNegative = [this] {
                      After(0.5f, [] {
                          ::UIController::_uiController->OnQuitFunctions();
                          ::UIController::_uiController->GameQuit();
                      });
                  }});
}

void UIController::ShowDialogue(CommonDialogueInfo info)
{
    Activate("CommonMessageScreen");
    ScreenNamed("CommonMessageScreen").Get<CommonMessageScreen>()->SetDialogueInfo(std::move(info));
}

void UIController::ShowMessage(std::string title, std::string message)
{
    ShowDialogue({.title = std::move(title), .message = std::move(message)});
}

void CommonMessageScreen::SetDialogueInfo(CommonDialogueInfo info)
{
    _info = std::move(info);
    txtTitle->SetText(_info.title);
    txtDescription->SetText(_info.message);
    const auto offer = [this](Object& button, std::string_view tag, CommonDialogueMessageType in) {
        button.SetShown(_info.messageType == in);
        SetTextWithTag(*button.Find<Text>("Label"), tag);
    };
    offer(*_confirm, _info.confirmTag, CommonDialogueMessageType::Info);
    offer(*_positive, _info.positiveTag, CommonDialogueMessageType::Confirmation);
    offer(*_negative, _info.negativeTag, CommonDialogueMessageType::Confirmation);
}

void CommonMessageScreen::Close(Action then)
{
    if (!TakePress())
        return;
    UIController::Instance().Deactivate(Owner()._name);
    if (then)
        then();
}

void UIController::ShowTipAtPosition(Point position, Point anchor, std::string_view tag, float duration)
{
    tipView->ShowTipAtPosition(position, anchor, LocalizationManager::Instance().GetTextWithTag(tag), duration);
    Say(tag);
}

void UIController::Say(std::string_view tag) const
{
    const auto found = std::ranges::find(_voices, tag, &SpokenText::_tag);
    if (found != _voices.end() && ProfileManager::IsEnabled(Switch::Sound))
        AudioController::Current().PlayClip(found->_voice);
}

void TipView::ShowTipAtPosition(Point position, Point anchor, std::string_view text, float duration)
{
    Stop(_hiding);
    tipContent->SetRect({anchor, anchor, anchor, position, tipContent->Size()});
    txtTip->SetText(text);
    Show();
    if (duration > 0)
        _hiding = After(duration, [this] { Hide(); });
}

// ---- gems ----

void UIController::PlayAddGemsAnimationAtPosition(Point3 position, float delay)
{
    Start(FlyGems(position, ShopButtonGemsIcon->WorldPosition(), delay));
}

void UIController::PlayDeductGemsAnimation(Point3 position, float delay)
{
    Start(FlyGems(ShopButtonGemsIcon->WorldPosition(), position, delay));
}

Routine UIController::FlyGems(Point3 from, Point3 to, float delay)
{
    Object& gems = Copy(*_rewardAnimation, RuntimeEffectSpawnParent.Get());
    gems.SetWorldPosition(from);
    co_await Seconds(delay);
    for (size_t i = 0; i < gems.ChildCount(); ++i) {
        Tween::MoveToWorld(gems.Child(i), to, 0.5f).Ease(Ease::CubicIn).Then([] {
            UIFeedback::Vibrate(UIFeedback::Light);
        });
        co_await Seconds(0.05f);
        UIFeedback::Vibrate(UIFeedback::Light);
    }
    gems.DestroyAfter(0.5f);
}

void UIController::EnableCurrencyBalanceButton()
{
    Tween::StopAll(*currencyBalanceButton);
    Tween::FadeTo(*currencyBalanceButton, 1, 0.3f);
}

void UIController::DisableCurrencyBalanceButton()
{
    if (!ScreenNamed("SelectTheme").IsOn() && !ScreenNamed("DailyRewardScreen").IsOn())
        Tween::FadeTo(*currencyBalanceButton, 0, 0.3f);
}

}
