#pragma once
#include "http.h"
#include <memory>

namespace engine {

// The inside of Http. Components never include this.

/// One request on the network: through libcurl on a desktop, through the browser on a web page. Destroying it gives up.
class NetLine {
public:
    /// Who hears of the answer.
    struct Receiver {
        virtual bool TakeBody(int status, std::string_view piece) = 0; // no: it can't be kept
        virtual void End() = 0;                                        // all the rest stands in the answer

    protected:
        ~Receiver() = default;
    };

    /// All three outlive the line. A file to send is there.
    static std::unique_ptr<NetLine> Open(const HttpRequest& request, HttpAnswer& answer, Receiver& receiver);
    static void GoOn(); // with all lines; only here do receivers hear anything

    virtual ~NetLine() = default;
    virtual float Sent() const = 0; // 0 to 1
    virtual float Received() const = 0;
};

/// From the address that was asked to where the server leads. On a web page the browser and request.js see to it.
bool MayBeLed(const HttpRequest& request, const std::string& to);

/// Of an answer that has come as a whole.
inline void JudgeByStatus(HttpAnswer& answer)
{
    answer._outcome = answer._status < 400 ? HttpOutcome::Answered : HttpOutcome::HttpError;
    if (!answer.IsGood())
        answer._error = "status " + std::to_string(answer._status);
}

}
