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
    Silent,   // the server never answers
    Slow,     // the answer comes three seconds late
    Cut,      // the school doesn't do what is asked, and the connection breaks in the middle of the answer
    Page,     // the answer is a web page, "502 Bad Gateway"
    Missing,  // the answer is "404 Not Found"
    Nonsense, // the answer is JSON that means nothing to the app
    Gateway,  // the answer is JSON from a gateway in front of the school, which says that the school is too busy
    Stranger, // the answer is JSON from the same gateway, and says that the gateway doesn't know the caller
    Lost,     // the school does what is asked, but the connection breaks in the middle of the answer
    Refused,  // the school's answer is 401: the caller isn't signed in
    Ended     // the school answers every request with 401, until somebody signs in
};
DESCRIBE_ENUM(Fault, None, Silent, Slow, Cut, Page, Missing, Nonsense, Gateway, Stranger, Lost, Refused, Ended)

/// Which of the next requests go wrong, and how.
class Faults {
public:
    void Spoil(Fault fault, std::string path, int times);
    void Say(std::string path, std::string answer);

    /// Call this before the school carries out a request. Returns true if a wrong answer was planned and is now in
    /// `response`: the school must then ignore the request. For Fault::Slow, this function waits and returns false.
    bool GoesWrong(const httplib::Request& request, httplib::Response& response);
    /// Call this after the school has carried out a request, and before the school answers. Returns true if Fault::Lost
    /// is planned for the request. In this case, `response` already contains an answer that breaks off in the middle:
    /// don't replace that answer.
    bool LosesAnswer(const httplib::Request& request, httplib::Response& response);
    void End(); // call this when the server closes: it ends the waiting of Silent and Slow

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
