#pragma once
#include "engine/motion/animator.h"
#include "engine/physics/contact.h"
#include "engine/scene/needed.h"
#include "engine/text/text.h"
#include "games/host/store/game_constants.h"

namespace follow_mum {

/// The game's own coins. They last through restarts, until the child leaves the game.
class CoinManager final : public Singleton<CoinManager> {
public:
    int Coins() const { return *_coins; }
    void AddCoins(int amount) { CoinsUpdated.Raise(*_coins += amount); }
    void RemoveCoins(int amount) { AddCoins(-amount); }
    void Reset() { *_coins = 0; }

    Event<int> CoinsUpdated;

private:
    static inline ThisSitting<int> _coins;

    DESCRIBE(CoinManager, Singleton<CoinManager>)
};

/// A coin on mum's route. It is won when one of her young touches it. Its animation clip moves and turns it.
class CoinController final : public Component, public HearsTrigger {
public:
    void HearTriggerEnter(const Contact& contact) override;
    void GoUp();

private:
    bool _stop = false;

    DESCRIBE(CoinController, Component)
};

/// Knows when the next gift is due, and how many coins are in it. After a gift, the child has to wait some hours. The
/// wait also begins when the child opens a gift box (DailyGift) in another game.
class DailyRewardController final : public Singleton<DailyRewardController> {
public:
    bool CanRewardNow() const;
    int GetRandomReward() const { return Random::Whole(_minRewardValue, _maxRewardValue + 1); }
    void ResetNextRewardTime();

    bool disable = false;

private:
    int _rewardIntervalHours = 6, _rewardIntervalMinutes = 0, _rewardIntervalSeconds = 0;
    int _minRewardValue = 20, _maxRewardValue = 50;

    DESCRIBE(DailyRewardController, Singleton<DailyRewardController>, disable, _rewardIntervalHours,
             _rewardIntervalMinutes, _rewardIntervalSeconds, _minRewardValue, _maxRewardValue)
};

/// A panel with a gift box. The box rattles and bursts, and then the panel counts the coins that were in it. The child
/// can't close the panel until this is over.
class RewardUIController final : public Component {
public:
    void Reward(int value);
    void Close();

private:
    Routine Unwrap(int value);

    Needed<Object> _animatedGiftBox, _congratsText, _sunburst;
    Needed<Animator> _reward;
    Needed<Text> _rewardText;
    Ref<Job> _rewarding;

    DESCRIBE(RewardUIController, Component, _animatedGiftBox, _congratsText, _sunburst, _reward, _rewardText, Close)
};

}
