#pragma once
#include <chrono>
#include <condition_variable>
#include <map>
#include <mutex>
#include <string>

namespace school {

/// Makes callers who try out codes from one address wait longer and longer for the answers.
class Guesses {
public:
    enum class Code : bool { Right, Wrong };
    /// Waits until this caller may get its answer. Returns false if that would take too long: the caller must then get
    /// no answer.
    [[nodiscard]] bool WaitForTurn(const std::string& address, Code code);
    void End(); // call this when the server closes: it ends all waiting

private:
    using Clock = std::chrono::steady_clock;
    struct Guesser {
        int _wrong = 0;
        Clock::time_point _next{}; // when the next answer may be sent
    };
    std::mutex _lock;
    std::map<std::string, Guesser> _guessers;
    std::condition_variable _ending;
    bool _isEnding = false;
};

}
