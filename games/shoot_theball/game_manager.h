#pragma once
#include "engine/draw/sprite.h"
#include "engine/scene/needed.h"
#include "engine/sound/clip.h"
#include "engine/ui/slider.h"
#include "games/shoot_theball/pencil.h"
#include "games/shoot_theball/shop.h"
#include <optional>

namespace shoot_theball {

class CoinManager;

class BallNode final : public Component, public HearsCollision {
public:
    bool IsTouching() const { return _isTouching; }
    void HearCollision(const Contact& contact) override;
    void HearTouching(const Contact&) override { _isTouching = true; }
    void HearApart(const Contact&) override { _isTouching = false; }

private:
    bool _isTouching = false;
    Clip _hit;
    DESCRIBE(BallNode, Component, _hit)
};

/// The goal. Its net holds the ball back.
class TargetNode final : public Component, public HearsTrigger {
public:
    void HearTriggerEnter(const Contact& contact) override;

private:
    float _netDrag = 6;
    DESCRIBE(TargetNode, Component, _netDrag)
};

/// A bar that shows how much ink is left for drawing lines. Its stars disappear one by one as the ink runs low.
class PercentageScrollbar final : public Component {
public:
    void setScrollSize(float size);
    int getStarCount() const;

private:
    Needed<Slider> _bar;
    std::vector<Ref<Object>> _stars;
    std::vector<float> _starPercentages{0.1f, 0.4f, 0.75f};
    float _lastSize = 1;
    DESCRIBE(PercentageScrollbar, Component, _bar, _stars, _starPercentages)
};

/// Runs one level. The child draws lines, on which the ball rolls into the goal.
class GameManager final : public Component {
public:
    void setEnable(bool enable);
    void callFinishCondition(); // call it when the ball is in the goal: the child has won the level
    int GetPrizeCoins(int stars) const;

private:
    void OnCreate() override;
    void OnStart() override;
    void OnLateFrame() override;
    void OnDisable() override;
    void WearChosenLooks();
    Routine FallAfterFirstStroke();
    void checkForReset();
    void finishFunction();
    void RestartSoon();

    Needed<Text> _levelText;
    Needed<PercentageScrollbar> _percentageScrollbar;
    Needed<CustomizeDataSetSetting> _customizeDataSetSetting;
    Needed<Sprite> _ballSprite, _brusherSprite;
    Needed<Pencil> _pencil;
    Needed<BallNode> _ball;
    Needed<TargetNode> _target;
    Ref<CoinManager> _coinManager;
    std::vector<int> _prizes{0, 0, 0, 0}; // coins for 0 to 3 stars, at a level's first win
    float _maxBallTargetDistance = 100, _minBallVelocity = 0.1f;
    float _gameOverWaitTime = 5, _gameFinishWaitTime = 5;
    Event<> _drawn, _scored; // raised when the child begins to draw, and when the ball is in the goal

    Point _gravity; // the normal gravity, which is switched off until the child has drawn the first line
    bool _gravityIsOn = false, _isInGoal = false;
    float _losingFor = 0;

    DESCRIBE(GameManager, Component, _levelText, _percentageScrollbar, _customizeDataSetSetting, _ballSprite,
             _brusherSprite, _pencil, _ball, _target, _coinManager, _prizes, _maxBallTargetDistance, _minBallVelocity,
             _gameOverWaitTime, _gameFinishWaitTime, _drawn, _scored)
};

}
