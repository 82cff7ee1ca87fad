#include "games/host/stop_watch_widget.h"
#include "engine/motion/tween.h"
#include "engine/text/text.h"
#include "games/host/press.h"
#include <fmt/format.h>

COMPONENT(StopWatchWidget);
COMPONENT(TimeOutPopup);

void StopWatchWidget::Populate(int totalTime, int triggerTime, Action onTriggerTimeReached, Action onTotalTimeReached)
{
    _totalTime = totalTime;
    _triggerTime = triggerTime;
    if (onTriggerTimeReached)
        _onTriggerTimeReached = std::move(onTriggerTimeReached);
    if (onTotalTimeReached)
        _onTotalTimeReached = std::move(onTotalTimeReached);
    Stop(_ticking);
    _ticking = Every(1, [this] { Tracker(); });
    Tracker();
}

void StopWatchWidget::Tracker()
{
    _latestTimeLeft = --_totalTime;
    const int shown = std::max(_totalTime, 0);
    _timerText->SetText(fmt::format("{:02}:{:02}", shown / 60, shown % 60));

    if (!_isTriggertimeReached && _triggerTime >= _totalTime) {
        _isTriggertimeReached = true;
        if (_onTriggerTimeReached)
            _onTriggerTimeReached();
        Tween::MoveY(*_stopWatchContainer, 0, 0.2f).Ease(Ease::Linear);
    }
    if (!_isTotalTimeReached && _totalTime <= 0) {
        _isTotalTimeReached = true;
        Stop(_ticking);
        if (_onTotalTimeReached)
            _onTotalTimeReached();
    }
}

void TimeOutPopup::Show(Action onPressButton, std::string_view text)
{
    if (!text.empty())
        _text->SetText(text);
    _onPressButton = std::move(onPressButton);
}

void TimeOutPopup::OnPressButton() { PressOn(*this, _onPressButton); }
