#include "games/host/scenery/time_tracker.h"
#include "engine/motion/tween.h"
#include "engine/scene/time.h"
#include "engine/text/text.h"
#include <fmt/format.h>

COMPONENT(TimeTracker);

void TimeTracker::OnStart()
{
    TimeRemaining = TimeLimit * 60;
    if (_TimeTracker)
        return Destroy();
    _TimeTracker = this;
    Owner().SurviveScenes();
}

void TimeTracker::OnFrame()
{
    if (TImeUP)
        return;
    if (TimeRemaining <= 0) {
        Log("***TimeOver***");
        TImeUP = true;
        return;
    }
    if (TimeRemaining <= 300)
        ShowTime();
    TimeRemaining -= Time::Frame();
}

void TimeTracker::ShowTime()
{
    if (!CountdownStarted)
        Tween::MoveY(*Timer, 0, 0.2f).Ease(Ease::Linear);
    CountdownStarted = true;
    TimerText->SetText(fmt::format("{}:{:02}", int(TimeRemaining) / 60, int(TimeRemaining) % 60));
}
