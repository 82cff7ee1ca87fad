#include "games/pipes/timer.h"
#include "games/host/store/game_store.h"
#include "games/kit/meters.h"
#include <fmt/format.h>

namespace pipes {

COMPONENT(Timer);

void Timer::SetUp(int starsTimePeriod)
{
    _period = starsTimePeriod;
    SetIncCount(GameStore::GetInt(incCountKey, Extensions));
    ApplyTime();
    Every(0.01f, [this] { Wait(); });
}

void Timer::Wait()
{
    if (isPaused)
        return;
    ++_hundredths;
    ApplyTime();
    SetProgress();
}

void Timer::ApplyTime()
{
    uiText->SetText(fmt::format("{:02}:{:02}", TimeLeft() / 60, TimeLeft() % 60));
    uiText->SetTint(TimeLeft() < 11 ? timeOutColor : timeInitialColor);
}

void Timer::SetProgress()
{
    const int period = 100 * _period;
    _bar->SetSilently(1 - float(_hundredths) / float(4 * period));
    const int earned = (_hundredths <= period) + (_hundredths <= 2 * period) + (_hundredths <= 4 * period);
    while (starsCount > earned) { // for good: more time brings no star back
        Object& star = *levelStars.at(size_t(--starsCount));
        Burst("Stars", star);
        star.Hide();
        _starDropped.Raise();
    }
    if (earned == 0)
        _ranOut.Raise();
}

bool Timer::IncreaseTime()
{
    if (_hundredths < 100)
        return false;
    _hundredths = std::max(0, _hundredths - 85 * _period);
    SetIncCount(incCount - 1);
    GameStore::Set(incCountKey, incCount);
    return true;
}

void Timer::SetIncCount(int count) { timeIncCountText->SetNumber(incCount = count); }

}
