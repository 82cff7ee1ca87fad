#pragma once
#include "engine/scene/describe.h"
#include <chrono>
#include <condition_variable>
#include <mutex>
#include <string>
#include <vector>

namespace httplib {
struct Request;
struct Response;
}

namespace school {

/// What the school's server can do wrong on purpose, to test the app.
enum class Fault {
    None,
    Silent,   // no answer, for as long as the server runs
    Slow,     // three seconds late
    Cut,      // the connection ends in the middle
    Page,     // an error page instead of an answer
    Missing,  // nothing at that address
    Nonsense, // JSON that means nothing to the app
    Gateway,  // JSON from a gateway in front of the school: too busy
    Stranger, // JSON from such a gateway: it doesn't know the caller
    Lost,     // the school does what is asked, but its answer never arrives
    Refused,  // 401
    Ended     // 401 to all, until somebody signs in
};
DESCRIBE_ENUM(Fault, None, Silent, Slow, Cut, Page, Missing, Nonsense, Gateway, Stranger, Lost, Refused, Ended)

/// Which of the next requests go wrong, and how.
class Faults {
public:
    void Spoil(Fault fault, std::string path, int times);
    void Say(std::string path, std::string answer);

    /// Answers the request wrongly if a fault is planned for it. Returns true if it did.
    bool GoesWrong(const httplib::Request& request, httplib::Response& response);
    /// Call this when the school has carried out a request. True if the answer gets lost.
    bool LosesAnswer(const httplib::Request& request, httplib::Response& response);
    void End(); // call this when the server closes: it ends all waiting

private:
    struct Planned {
        Fault _fault = Fault::None;
        std::string _path{}; // a part of the request's path
        int _times = 0;
        std::string _answer = "[true, \"what?\"]";
    };
    void Add(Planned fault);
    Planned Next(const std::string& address, bool isDone);
    bool HasEnded(const std::string& path);
    void Rest(std::chrono::seconds time);

    std::mutex _lock;
    std::vector<Planned> _planned;
    std::condition_variable _ending;
    bool _isEnding = false;
    bool _sessionHasEnded = false;
};

}
