#include "games/host/screens/count_down.h"
#include "engine/motion/tween.h"
#include "engine/text/text.h"
#include "games/host/screens/press.h"

COMPONENT(CountDown);

void CountDown::Show(int countDown, Action callback)
{
    _callback = std::move(callback);
    Start(Count(countDown));
}

Routine CountDown::Count(int from)
{
    for (int left = from; left >= 0; --left) {
        _text->SetText(left ? std::to_string(left) : STRING_GO);
        Tween::Punch(_text->Owner(), 0.3f);
        co_await Seconds(1);
    }
    StartGame();
}

void CountDown::StartGame() { Press(_callback); }
