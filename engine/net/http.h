#pragma once
#include "engine/scene/routine.h"
#include <string>

namespace engine {

struct HttpHeader {
    std::string _name, _value;
};

/// One field of a form that may carry files.
struct HttpField {
    std::string _name, _content{};
    std::string _fileName{}, _type{}; // "page-1.png", "image/png"; both may be left out
};

/// The most bytes that an answer may have. Real answers are much smaller, but an endless one would fill the memory.
namespace MostBytes {
constexpr int64_t OfRecords = 64 << 20, OfPicture = 32 << 20, OfSound = 32 << 20, OfPapers = 200 << 20,
                  OfBundle = 1000 << 20;
}

/// What to send to which address. Example:
///
///     Http::Send(this, {._address = address, ._method = "PUT", ._bodyFile = file}, …);
///
/// Redirects are followed, but never from https to http. A request with headers or a body is never redirected to
/// another server, because headers and body can tell who a child is.
struct HttpRequest {
    std::string _address; // a web address, "file:///…", or "packed:/…" for a file that came with the app
    std::string _method = "GET";
    std::vector<HttpHeader> _headers{};
    std::string _body{};
    std::vector<HttpField> _form{}; // instead of the body
    std::string _bodyFile{};        // instead of the body: sent in pieces, never in memory as a whole
    std::string _answerFile{};      // gets the answer's body, but only if that is complete and good
    float _longestSilence = 60;     // seconds; if no data flows for this long, the request ends with NoNetwork
    float _timeOut = 0;             // seconds for the whole request; 0: no limit
    int64_t _mostBytes = MostBytes::OfRecords;
    /// True: the request is never sent twice. False: it may be sent a second time if the connection breaks. Has no
    /// effect in browsers.
    bool _isOnce = false;
};

enum class HttpOutcome : uint8_t {
    Answered,
    /// The server answered with a status of 400 or more. Also used if the request itself was wrong, such as a bad
    /// address, or if the answer was too long or couldn't be stored.
    HttpError,
    NoNetwork // no answer, or not all of it
};

struct HttpAnswer {
    HttpOutcome _outcome = HttpOutcome::NoNetwork;
    int _status = 0;
    std::vector<HttpHeader> _headers;
    std::string _body;
    std::string _address;  // after redirects
    std::string _error;    // for the log; empty if IsGood()
    bool _wasSent = false; // the server may have the request's body, even if no answer came

    bool IsGood() const { return _outcome == HttpOutcome::Answered; }
    std::string_view Header(std::string_view name) const; // ignores case; empty if absent
};

/// A request on its way. A Ref to it is empty as soon as the request has ended.
class HttpTransfer : public Living {
public:
    float Sent() const;     // 0 to 1
    float Received() const; // 0 to 1; 0 while the length is unknown
    void Cancel();          // nothing will be reported

protected:
    HttpTransfer() = default;
    ~HttpTransfer() = default;
};

class Http {
public:
    using Listener = Function<void(HttpAnswer&)>;

    /// Sends a request. The listener is called once, in a later frame, even if the request fails. If the owner is
    /// destroyed before that, the request is cancelled, and the listener isn't called. The owner may be null.
    static Ref<HttpTransfer> Send(const Component* owner, HttpRequest request, Listener listener);
    static Ref<HttpTransfer> Get(const Component* owner, std::string_view address, Listener listener);

    /// In a routine: `HttpAnswer answer = co_await Http::Fetch(request);`. The request ends with the routine.
    static Answer<HttpAnswer> Fetch(HttpRequest request);

    static int UnderWay();
    static void BreakOff();                 // ends all requests with NoNetwork, as if the connection broke
    static void GiveUp();                   // drops all requests at the app's end; no listener is called
    static void WaitForNews(float seconds); // sleeps until something arrives, but no longer than this

    /// As if the cable had been pulled: running and new requests end with NoNetwork. Local files are still read.
    static inline bool PretendOffline = false;
    /// As on a slow connection: requests sent from now on are answered after this many seconds, or later.
    static inline float PretendLate = 0;
};

}
