#pragma once
#include "http.h"
#include <memory>

namespace engine {

// Internal to Http. Components never include this.

/// One request on the network: through libcurl on a desktop, through the browser on a web page. Destroying it ends the
/// request.
class NetLine {
public:
    /// Gets the answer.
    struct Receiver {
        virtual bool TakeBody(int status, std::string_view piece) = 0; // false if the piece can't be stored
        /// Called when the request has ended. The HttpAnswer that was given to Open() now has the outcome, the status
        /// and the headers.
        virtual void End() = 0;

    protected:
        ~Receiver() = default;
    };

    /// Starts a request. `request`, `answer` and `receiver` must exist until the NetLine is destroyed. If the request
    /// sends a file, that file must exist.
    static std::unique_ptr<NetLine> Open(const HttpRequest& request, HttpAnswer& answer, Receiver& receiver);
    static void GoOn(); // runs all lines; receivers are only called from here

    virtual ~NetLine() = default;
    virtual float Sent() const = 0; // 0 to 1
    virtual float Received() const = 0;
};

/// Returns true if the request may be redirected to the address `to`. HttpRequest describes the rules. This function
/// only exists on a desktop: on a web page, the browser and web/request.js enforce the rules.
bool MayBeLed(const HttpRequest& request, const std::string& to);

/// Sets the outcome of a complete answer.
inline void JudgeByStatus(HttpAnswer& answer)
{
    answer._outcome = answer._status < 400 ? HttpOutcome::Answered : HttpOutcome::HttpError;
    if (!answer.IsGood())
        answer._error = "status " + std::to_string(answer._status);
}

}
