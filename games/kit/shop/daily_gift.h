#pragma once
#include "engine/scene/needed.h"
#include "engine/text/text.h"

/// Coins that a child may fetch every few hours; the wait is the same one in all its games. On Games/Kit/DailyGift,
/// which shows the box while a gift is due, and the time until the next one while none is.
class DailyGift final : public Component {
public:
    static int SecondsToWait();
    static bool IsDue() { return SecondsToWait() == 0; }
    static void WaitFor(int seconds);

    void Open(); // nothing happens while no gift is due

    Event<int> _given; // coins, which are in the purse already

private:
    void OnEnable() override;
    void OnFrame() override;

    int _hours = 6;
    int _least = 20, _most = 50; // a gift is rounded down to fives
    std::string _purse = "Coins";
    Needed<Object> _box, _hint, _reward, _wait;
    Needed<Text> _coins, _timeLeft;

    DESCRIBE(DailyGift, Component, _hours, _least, _most, _purse, _box, _hint, _reward, _wait, _coins, _timeLeft,
             _given, Open)
};
