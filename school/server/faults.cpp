#include "school/server/faults.h"
#include <httplib.h>

namespace school {

void Faults::Spoil(Fault fault, std::string path, int times)
{
    if (fault != Fault::None && fault != Fault::Ended)
        return Add({fault, std::move(path), times});
    std::lock_guard guard(_lock);
    _sessionHasEnded = fault == Fault::Ended;
    if (!_sessionHasEnded)
        _planned.clear();
}

void Faults::Say(std::string path, std::string answer)
{
    Add({Fault::Nonsense, std::move(path), 1, std::move(answer)});
}

/// Replaces the fault that was planned for the same path.
void Faults::Add(Planned fault)
{
    std::lock_guard guard(_lock);
    std::erase_if(_planned, [&](const Planned& other) { return other._path == fault._path || !other._times; });
    _planned.push_back(std::move(fault));
}

bool Faults::HasEnded(const std::string& path)
{
    if (path.find("/student-login") != path.npos)
        _sessionHasEnded = false;
    return _sessionHasEnded && path.starts_with("/v1.4/");
}

/// The next planned fault for this address. `isDone`: the school has done what was asked.
Faults::Planned Faults::Next(const std::string& address, bool isDone)
{
    std::lock_guard guard(_lock);
    if (HasEnded(address))
        return {Fault::Refused};
    for (Planned& fault : _planned)
        if (fault._times > 0 && (fault._fault == Fault::Lost) == isDone && address.find(fault._path) != address.npos) {
            --fault._times;
            return fault;
        }
    return {};
}

void Faults::Rest(std::chrono::seconds time)
{
    std::unique_lock lock(_lock);
    _ending.wait_for(lock, time, [this] { return _isEnding; });
}

void Faults::End()
{
    {
        std::lock_guard guard(_lock);
        _isEnding = true;
    }
    _ending.notify_all();
}

static void CutOff(httplib::Response& response)
{
    response.set_content_provider(1000, "application/json", [](size_t, size_t, httplib::DataSink& sink) {
        sink.write("{\"_status\": 2", 13);
        return false;
    });
}

bool Faults::LosesAnswer(const httplib::Request& request, httplib::Response& response)
{
    const bool isLost = Next(request.target, true)._fault == Fault::Lost;
    if (isLost)
        CutOff(response);
    return isLost;
}

bool Faults::GoesWrong(const httplib::Request& request, httplib::Response& response)
{
    const Planned planned = Next(request.target, false);
    switch (planned._fault) {
    case Fault::None:
    case Fault::Lost:
    case Fault::Ended: return false;
    case Fault::Slow: Rest(std::chrono::seconds(3)); return false;
    case Fault::Silent: Rest(std::chrono::hours(1)); return true;
    case Fault::Cut: CutOff(response); return true;
    case Fault::Page:
        response.status = 502;
        response.set_content("<html><body><h1>502 Bad Gateway</h1></body></html>", "text/html");
        return true;
    case Fault::Missing: response.status = 404; return true;
    case Fault::Gateway:
        response.status = 503;
        response.set_content(R"({"message":"Service Unavailable","status":503})", "application/json");
        return true;
    case Fault::Stranger:
        response.status = 401;
        response.set_content(R"({"message":"Unauthorized"})", "application/json");
        return true;
    case Fault::Refused:
        response.set_content(R"({"_status":200,"_statusCode":401,"_message":"Sign in again","_entity":null})",
                             "application/json");
        return true;
    case Fault::Nonsense: response.set_content(planned._answer, "application/json"); return true;
    }
    return false;
}

}
