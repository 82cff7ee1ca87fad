#include "games/make_ten/screen/game_over_ads.h"
#include "engine/motion/tween.h"

namespace make_ten {

COMPONENT(GameOverAds);

void GameOverAds::LastChance()
{
    Show();
    _restart->Hide();
    Start(StartTimer());
}

Routine GameOverAds::StartTimer()
{
    _bar->SetScale(1);
    co_await Tween::ScaleTo(*_bar, Point3{0, 1, 1}, lastChanceSeconds).Ease(Ease::Linear);
    co_await Seconds(0.1f);
    Skip();
}

void GameOverAds::OnDisable()
{
    if (_restart)
        _restart->Show();
}

void GameOverAds::Skip()
{
    Hide();
    TimerOver.Raise();
}

void GameOverAds::OnWatchAdsClick()
{
    Hide();
    LastChanceComplete.Raise();
}

}
