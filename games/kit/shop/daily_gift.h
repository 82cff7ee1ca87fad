#pragma once
#include "engine/scene/needed.h"
#include "engine/text/text.h"

/// A gift of some coins, which the child can open every few hours. All games of a child share the same waiting time.
/// Part of assets/Games/Kit/DailyGift.json, which shows the gift box when there is a gift, and otherwise the time until
/// the next one.
class DailyGift final : public Component {
public:
    static int SecondsToWait();
    static bool IsDue() { return SecondsToWait() == 0; }
    static void WaitFor(int seconds);

    void Open(); // does nothing if it isn't time for a gift yet

    Event<int> _given; // raised with the number of coins, after they have been added to the child's coins

private:
    void OnEnable() override;
    void OnFrame() override;

    int _hours = 6;
    int _least = 20, _most = 50; // a gift is rounded down to a multiple of five
    std::string _purse = "Coins";
    Needed<Object> _box, _hint, _reward, _wait;
    Needed<Text> _coins, _timeLeft;

    DESCRIBE(DailyGift, Component, _hours, _least, _most, _purse, _box, _hint, _reward, _wait, _coins, _timeLeft,
             _given, Open)
};
