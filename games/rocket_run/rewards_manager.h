#pragma once
#include "engine/scene/needed.h"
#include "games/rocket_run/rr_constants.h"

namespace engine {
class Animator;
class Button;
class Text;
}

namespace rocket_run {

/// A reward that the child can get again after some time, which also passes while the app is closed. The reward's
/// button in the menu shows how long the child still has to wait.
struct RewardTimer {
    int SecondsLeft() const;
    bool CanGetReward() const { return SecondsLeft() == 0; }
    void ResetNextRewardTime() const;
    void Show() const;

    std::string _key;
    int _intervalSeconds = 30;
    Needed<Text> _timer;
    std::string _freeText; // what the button shows when the reward is ready: the key of a translated text ("KEY_…")
    Needed<Animator> _buttonAnimator;
    DESCRIBE_RECORD(RewardTimer, _key, _intervalSeconds, _timer, _freeText, _buttonAnimator)
};

/// The two rewards in the menu: a lucky wheel to spin and a gift to open.
class RewardsManager final : public Singleton<RewardsManager> {
public:
    void ButtonFreeSpinClicked();
    Routine TurnWheel();
    void DoubleReward();
    Routine ClaimReward();

    void ButtonFreeGiftClicked();
    void ResetGiftAnimation();
    Routine GiftClicked();
    void ButtonDoubleCoinsGiftClicked();

private:
    void OnFrame() override;
    Routine SpinIt(float seconds, float endAngle);
    int WheelCoins() const;

    RewardTimer _wheel, _gift;

    // How far the wheel has turned (0 to 1) at each moment of a spin (0 to 1). The last frame comes a little before the
    // end of the spin. If the curve hasn't reached 1 by then, the child can get the wrong number of coins.
    Curve _wheelSpinningCurve;
    std::vector<int> _coinRewards; // what the child gets when the wheel stops at 0, 45, 90 … degrees
    Needed<Object> _circle, _spinButton, _closeButton, _claimRewardButton, _doubleRewardButton;
    Needed<Object> _rewardIcon, _rewardIcon2, _coinPosition;

    Needed<Button> _giftButton, _buttonDoubleGift;
    Needed<Animator> _giftAnimator;
    Needed<Text> _giftCoinText;
    bool _isOpeningGift = false;

    DESCRIBE(RewardsManager, Singleton<RewardsManager>, _wheel, _gift, _wheelSpinningCurve, _coinRewards, _circle,
             _spinButton, _closeButton, _claimRewardButton, _doubleRewardButton, _rewardIcon, _rewardIcon2,
             _coinPosition, _giftButton, _buttonDoubleGift, _giftAnimator, _giftCoinText, ButtonFreeSpinClicked,
             TurnWheel, DoubleReward, ClaimReward, ButtonFreeGiftClicked, GiftClicked, ButtonDoubleCoinsGiftClicked)
};

}
