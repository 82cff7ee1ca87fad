#pragma once
#include "engine/scene/needed.h"
#include "engine/sound/clip.h"
#include "engine/text/text.h"
#include "engine/ui/canvas.h"
#include "games/hexa_puzzle/settings.h"
#include "games/hexa_puzzle/singleton.h"

namespace hexa_puzzle {

enum class CommonDialogueMessageType : uint8_t { Info, Confirmation };

/// A message with one button, or a question with two. Every button closes it.
struct CommonDialogueInfo {
    CommonDialogueMessageType messageType{};
    std::string title, message;
    std::string confirmTag = "txtOk", positiveTag = "txtYes", negativeTag = "txtNo";
    Action onConfirm = nullptr, onPositive = nullptr, onNegative = nullptr;
};

class CommonMessageScreen final : public Component {
public:
    void SetDialogueInfo(CommonDialogueInfo info);

private:
    void OnConfirm() { Close(_info.onConfirm); }
    void OnPositive() { Close(_info.onPositive); }
    void OnNegative() { Close(_info.onNegative); }
    void Close(Action then);

    Needed<Text> txtTitle, txtDescription;
    Needed<Object> _confirm, _positive, _negative;
    CommonDialogueInfo _info;

    DESCRIBE(CommonMessageScreen, Component, txtTitle, txtDescription, _confirm, _positive, _negative, OnConfirm,
             OnPositive, OnNegative)
};

class TipView final : public Component {
public:
    // Shows a tip for this many seconds. If the duration is 0, the tip stays.
    void ShowTipAtPosition(Point position, Point anchor, std::string_view text, float duration = 0);

private:
    Needed<Object> tipContent;
    Needed<Text> txtTip;
    Ref<Job> _hiding;

    DESCRIBE(TipView, Component, tipContent, txtTip)
};

struct SpokenText {
    std::string _tag;
    Clip _voice;
    DESCRIBE_RECORD(SpokenText, _tag, _voice)
};

/// Shows the game's screens, popups, tips and flying gems. Every screen has a name. A new screen opens on top of the
/// screens that are already open. If several popups are waiting, each popup opens when the previous popup is closed.
class UIController final : public Singleton<UIController> {
public:
    void LoadGamePlay(GameMode mode); // starts a game; a new child gets the tutorial first

    Object& ScreenNamed(Name name) const { return *_screens->Find(name.Text()); }
    void Activate(Name screen, bool push = true);
    void Deactivate(Name screen); // hides the screen; if it has an animator, the animator plays "Close" first
    Name Peek() const { return screenStack.empty() ? Name() : screenStack.back(); }
    bool IsGamePlay() const { return Peek() == Name("GamePlay"); }

    void ShowConsentDialogue() { Queue("ConsentSetting"); }
    void ShowDailyRewardsPopup() { Queue("DailyRewardScreen"); }
    void ShowReviewPopup() { Queue("ReviewAppScreen"); }
    void ShowDialogue(CommonDialogueInfo info);
    void ShowMessage(std::string title, std::string message);
    void ShowTipAtPosition(Point position, Point anchor, std::string_view tag, float duration);
    void Say(std::string_view tag) const; // speaks the text with this tag, for children who can't read yet

    void PlayAddGemsAnimationAtPosition(Point3 position, float delay);
    void PlayDeductGemsAnimation(Point3 position, float delay);
    void EnableCurrencyBalanceButton();
    void DisableCurrencyBalanceButton();

    GameMode cachedSelectedMode = GameMode::Classic;
    Needed<TipView> tipView;

private:
    void OnFrame() override;
    void Pop(Name screen);
    void Queue(Name popup);
    void ShowNextPopup();
    void AskToQuit();
    Routine FlyGems(Point3 from, Point3 to, float delay);

    Needed<Object> _screens, currencyBalanceButton, ShopButtonGemsIcon, _rewardAnimation;
    Ref<Object> RuntimeEffectSpawnParent;
    std::vector<SpokenText> _voices;
    std::vector<Name> screenStack, orderedPopupStack;

    DESCRIBE(UIController, Singleton<UIController>, tipView, _screens, currencyBalanceButton, ShopButtonGemsIcon,
             RuntimeEffectSpawnParent, _rewardAnimation, _voices)
};

}
