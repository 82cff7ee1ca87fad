#include "school/server/guesses.h"
#include <algorithm>

namespace school {

using namespace std::chrono_literals;

/// A whole class may share one address and mistype a few codes, and each child has to hear of its mistake soon.
static std::chrono::milliseconds PauseAfter(int wrong)
{
    constexpr int Free = 5, Doublings = 3;
    return wrong <= Free ? 0ms : 500ms * (1 << std::min(wrong - Free - 1, Doublings));
}

bool Guesses::WaitForTurn(const std::string& address, Code code)
{
    constexpr std::chrono::seconds Patience = 10s, Memory = 10min;
    std::unique_lock lock(_lock);
    const Clock::time_point now = Clock::now();
    std::erase_if(_guessers, [&](const auto& one) { return now - one.second._next > Memory; });
    Guesser& guesser = _guessers[address];
    const Clock::time_point turn = std::max(now, guesser._next);
    if (turn - now > Patience)
        return false;
    if (code == Code::Wrong)                                 // correct codes hold up nobody
        guesser._next = turn + PauseAfter(++guesser._wrong); // set before the wait, as others may ask meanwhile
    _ending.wait_until(lock, turn, [this] { return _isEnding; });
    return !_isEnding;
}

void Guesses::End()
{
    {
        std::lock_guard guard(_lock);
        _isEnding = true;
    }
    _ending.notify_all();
}

}
