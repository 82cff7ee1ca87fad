#pragma once
#include "engine/core.h"

namespace engine {
class Text;
}

/// A clock that counts down from TimeLimit to 0, and then sets TImeUP. It goes on when the scene changes. The time left
/// is only shown during the last five minutes.
class TimeTracker final : public Component {
public:
    float TimeLimit = 10;    // minutes
    float TimeRemaining = 0; // seconds
    bool TImeUP = false;

    static inline Ref<TimeTracker> _TimeTracker;

private:
    void OnStart() override;
    void OnFrame() override;
    void ShowTime();
    Ref<Object> Timer;
    Ref<Text> TimerText;
    bool CountdownStarted = false;

    DESCRIBE(TimeTracker, Component, TimeLimit, Timer, TimerText)
};
