#pragma once
#include <chrono>
#include <condition_variable>
#include <map>
#include <mutex>
#include <string>

namespace school {

/// Whoever tries codes from one address waits longer and longer between them.
class Guesses {
public:
    /// Waits until it is this caller's turn. False: that would take too long, and it gets no answer.
    [[nodiscard]] bool WaitForTurn(const std::string& address);
    void NoteWrong(const std::string& address);
    void End(); // nobody is kept waiting any longer

private:
    using Clock = std::chrono::steady_clock;
    struct Guesser {
        int _wrong = 0;
        Clock::time_point _last{}, _next{}; // wrong code, turn
    };
    std::mutex _lock;
    std::map<std::string, Guesser> _guessers;
    std::condition_variable _ending;
    bool _isEnding = false;
};

}
