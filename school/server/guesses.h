#pragma once
#include <chrono>
#include <condition_variable>
#include <map>
#include <mutex>
#include <string>

namespace school {

/// Whoever tries codes from one address waits longer and longer for the answers.
class Guesses {
public:
    enum class Code : bool { Right, Wrong };
    /// Waits until it is this caller's turn. False: that would take too long, and it gets no answer.
    [[nodiscard]] bool WaitForTurn(const std::string& address, Code code);
    void End(); // nobody is kept waiting any longer

private:
    using Clock = std::chrono::steady_clock;
    struct Guesser {
        int _wrong = 0;
        Clock::time_point _next{}; // turn
    };
    std::mutex _lock;
    std::map<std::string, Guesser> _guessers;
    std::condition_variable _ending;
    bool _isEnding = false;
};

}
