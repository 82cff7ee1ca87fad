#pragma once
#include <chrono>
#include <condition_variable>
#include <map>
#include <mutex>
#include <string>

namespace school {

/// Slows down anyone who tries to guess a child's code. After some wrong codes from the same address, callers at this
/// address have to wait for their answers.
class Guesses {
public:
    enum class Code : bool { Right, Wrong };
    /// Call this before you tell somebody whether a code is right. Waits until the answer may be sent to `address`.
    /// Returns false if the wait would be too long, or if the server is closing: then don't send the answer.
    [[nodiscard]] bool WaitForTurn(const std::string& address, Code code);
    void End(); // call this when the server closes: nobody then waits any longer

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
