#pragma once
#include "engine/scene/needed.h"
#include "shell/popups/shrinking_popup.h"

namespace engine {
class Text;
}

/// Put this on the object where the clock for the playing time should appear. If no such object is shown, the clock is
/// at the top of the screen, beside the button for the settings.
class ClockPlace final : public Component {
    DESCRIBE(ClockPlace, Component)
};

/// Counts down the time that the child may still play. The clock only appears when little time is left.
class StopWatchWidget final : public Component {
public:
    void Populate(int totalTime, int triggerTime, Action onTriggerTimeReached = nullptr,
                  Action onTotalTimeReached = nullptr); // times in seconds

    static inline int _latestTimeLeft = 0; // seconds left on the latest clock; a restarted game goes on from there

private:
    void Tracker();
    void OnLateFrame() override;
    Needed<Object> _usualPlace;
    Needed<Object> _stopWatchContainer;
    Needed<Text> _timerText;
    int _triggerTime = 0;
    int _totalTime = 0;
    bool _isTriggertimeReached = false;
    bool _isTotalTimeReached = false;
    Ref<Job> _ticking;
    Action _onTriggerTimeReached;
    Action _onTotalTimeReached;

    DESCRIBE(StopWatchWidget, Component, _usualPlace, _stopWatchContainer, _timerText)
};

class TimeOutPopup final : public ShrinkingPopup {
public:
    void Show(Action onPressButton, std::string_view text = {});
    void OnPressButton();

private:
    Needed<Text> _text;
    Action _onPressButton;

    DESCRIBE(TimeOutPopup, ShrinkingPopup, _text, OnPressButton)
};
