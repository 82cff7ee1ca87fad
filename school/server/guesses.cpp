#include "school/server/guesses.h"
#include <algorithm>

namespace school {

using namespace std::chrono_literals;

/// A child may mistype its code a few times.
static std::chrono::milliseconds PauseAfter(int wrong)
{
    constexpr int Free = 5, Doublings = 6;
    return wrong < Free ? 0ms : 500ms * (1 << std::min(wrong - Free, Doublings));
}

bool Guesses::WaitForTurn(const std::string& address)
{
    constexpr auto Patience = 10s;
    std::unique_lock lock(_lock);
    const auto guesser = _guessers.find(address);
    if (guesser == _guessers.end())
        return true;
    const Clock::time_point now = Clock::now(), turn = std::max(now, guesser->second._next);
    if (turn - now > Patience)
        return false;
    guesser->second._next = turn + PauseAfter(guesser->second._wrong); // also for those that ask at the same time
    _ending.wait_until(lock, turn, [this] { return _isEnding; });
    return !_isEnding;
}

void Guesses::NoteWrong(const std::string& address)
{
    constexpr auto Memory = 10min;
    std::lock_guard guard(_lock);
    const Clock::time_point now = Clock::now();
    std::erase_if(_guessers, [&](const auto& one) { return now - one.second._last > Memory; });
    Guesser& guesser = _guessers[address];
    ++guesser._wrong;
    guesser._last = now;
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
