#include "games/host/screens/stop_watch_widget.h"
#include "engine/motion/tween.h"
#include "engine/text/text.h"
#include "games/host/screens/press.h"
#include "games/host/store/game_constants.h"
#include <fmt/format.h>

COMPONENT(ClockPlace);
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
        _stopWatchContainer->Show();
        Tween::MoveY(*_stopWatchContainer, 0, 0.2f).Ease(Ease::Linear);
    }
    if (!_isTotalTimeReached && _totalTime <= 0) {
        _isTotalTimeReached = true;
        Stop(_ticking);
        if (_onTotalTimeReached)
            _onTotalTimeReached();
    }
}

void StopWatchWidget::OnLateFrame()
{
    if (!_isTriggertimeReached)
        return;
    const ClockPlace* own = FirstInScene<ClockPlace>();
    Object& hook = *_stopWatchContainer->Parent();
    const Point3 place = (own ? own->Owner() : *_usualPlace).WorldPosition();
    if (Distance(hook.WorldPosition(), place) > 1)
        hook.SetWorldPosition(place);
}

void TimeOutPopup::Show(Action onPressButton, std::string_view text)
{
    if (!text.empty())
        _text->SetText(text);
    _onPressButton = std::move(onPressButton);
}

void TimeOutPopup::OnPressButton() { PressOn(*this, _onPressButton); }
