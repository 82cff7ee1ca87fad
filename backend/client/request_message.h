#pragma once
#include "engine/storage/text_map.h"
#include <utility>

enum class RequestType : int32_t { PUT = 1, GET = 2, POST = 4, DELETE = 8, PATCH = 16 };
DESCRIBE_ENUM(RequestType, PUT, GET, POST, DELETE, PATCH)

/// A request to the school. backend/requests/requests.h has a function for each kind of request.
struct RequestMessage {
    using Texts = engine::TextMap<std::string>;
    static constexpr const char* KEY_PAYLOAD = "_payload";
    static constexpr const char* KEY_DEVICE_ID = "deviceId";
    static constexpr const char* KEY_DEVICE_PLATFORM = "platform";
    static constexpr const char* KEY_DEVICE_VERSION = "X-Forwarded-Version";
    static constexpr const char* KEY_HEADER_CONTENT_TYPE = "Content-Type";
    static constexpr const char* KEY_HEADER_CONTENT_JSON = "application/json";
    static constexpr const char* NO_PAYLOAD = "00000000-0000-0000-0000-000000000000";

    std::string _payload;     // a note for the caller's own use; never sent to the school
    std::string _requestPath; // the full address, without the parameters
    Texts _requestParameters;
    RequestType _requestType = RequestType::GET;
    Texts _headers;
    std::string _body;       // JSON, for PUT and POST
    bool _isLasting = false; // true: the app keeps the answer, for times when the school can't be reached
    /// True if the request tells what a child has done. The Outbox keeps such a request until the school has accepted
    /// it.
    bool _isReport = false;

    // The next two members are only for requests that say how long a child has played. The school adds up these times,
    // so it must not get the same time twice. This could happen after the connection broke: the school may have
    // received the request, although no answer came.

    /// `_body` with a time of 0. The Outbox sends this text instead of `_body` if the school may already have the time.
    std::string _bodyWithoutTime;
    /// The path for asking the school how much playing time the child has left; may be empty. Once the school has
    /// counted this request's playing time, less time is left. So if the time left has changed since the last attempt
    /// to send the request, the Outbox sends `_bodyWithoutTime`.
    std::string _timePath;

    static Texts _defaultHeaders();
    std::string ToString() const; // leaves out headers and body, as they contain secrets
};

/// A request whose answer contains a record of type T.
template <class T>
struct RequestFor : RequestMessage {
    RequestFor(RequestMessage request) : RequestMessage(std::move(request)) {}
};

/// Builds a request. Its path is appended to the school's address. An example:
/// RequestBuilder(RequestType::PUT, "profile/7/update").AddBody(json).Build()
class RequestBuilder {
public:
    RequestBuilder(RequestType type, std::string_view requestPathSuffix);
    RequestBuilder& AddRequestParameter(std::string_view key, std::string_view value);
    RequestBuilder& AddBody(std::string body);
    RequestBuilder& AddHeader(std::string_view key, std::string_view value);
    RequestMessage Build() const { return _request; }

private:
    RequestMessage _request;
};
