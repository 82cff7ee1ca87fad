#pragma once
#include "engine/scene/needed.h"
#include "engine/text/text.h"

/// Coins that a child may fetch every few hours. All the child's games share the same wait. Part of
/// assets/Games/Kit/DailyGift.json, which shows the box while a gift is due, and otherwise the time until the next one.
class DailyGift final : public Component {
public:
    static int SecondsToWait();
    static bool IsDue() { return SecondsToWait() == 0; }
    static void WaitFor(int seconds);

    void Open(); // does nothing while no gift is due

    Event<int> _given; // raised with the number of coins, which are in the purse by then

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
