#include "templates/tracing/numbers/timer.h"
#include "templates/tracing/numbers/numbers_game_controller.h"

namespace tracing {

COMPONENT(Progress);
COMPONENT(Timer);

constexpr float SleepTime = 0.01f;
constexpr Colour ColourOfStars[] = {{1, 0, 0, 1}, {1, 0.92f, 0.016f, 1}, {0, 1, 0, 1}};

void Progress::SetProgress(float seconds)
{
    const NumbersGameController* game = PageActivity::Running<NumbersGameController>();
    if (!game || !game->shape)
        return;
    const float three = float(game->shape->threeStarsTimePeriod), two = float(game->shape->twoStarsTimePeriod);
    starsNumber = seconds <= three ? 3 : seconds <= two ? 2 : 1;
    for (size_t star = 0; star < levelStars.size(); ++star)
        levelStars[star]->SetPicture(int(star) < starsNumber ? starOn : starOff);
    if (progressImage) {
        progressImage->SetFill(1 - seconds / (two + 1));
        progressImage->SetTint(ColourOfStars[starsNumber - 1]);
    }
}

void Timer::Reset()
{
    Stop();
    timeCounter = 0;
    timeInSeconds = 0;
    _steps = Every(SleepTime, [this] { Step(); });
}

void Timer::Step()
{
    timeCounter += SleepTime;
    timeInSeconds = int(timeCounter);
    if (uiText)
        uiText->SetNumber(timeInSeconds);
    if (progress)
        progress->SetProgress(timeCounter);
}

}
