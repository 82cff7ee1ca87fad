#pragma once
#include "engine/storage/text_map.h"
#include <utility>

enum class RequestType : int32_t { PUT = 1, GET = 2, POST = 4, DELETE = 8, PATCH = 16 };
DESCRIBE_ENUM(RequestType, PUT, GET, POST, DELETE, PATCH)

/// One request to the school, to be sent once.
struct RequestMessage {
    using Texts = engine::TextMap<std::string>;
    static constexpr const char* KEY_PAYLOAD = "_payload";
    static constexpr const char* KEY_DEVICE_ID = "deviceId";
    static constexpr const char* KEY_DEVICE_PLATFORM = "platform";
    static constexpr const char* KEY_DEVICE_VERSION = "X-Forwarded-Version";
    static constexpr const char* KEY_HEADER_CONTENT_TYPE = "Content-Type";
    static constexpr const char* KEY_HEADER_CONTENT_JSON = "application/json";
    static constexpr const char* NO_PAYLOAD = "00000000-0000-0000-0000-000000000000";

    std::string _payload;     // the caller's own note, never sent
    std::string _requestPath; // full address; the parameters are appended when it is sent
    Texts _requestParameters;
    RequestType _requestType = RequestType::GET;
    Texts _headers;
    std::string _body;       // JSON, for PUT and POST
    bool _isLasting = false; // if the school can't be reached, its last answer is used again
    bool _isReport = false;  // tells what a child has done; the Outbox keeps it until the school has accepted it

    // These are only for reports of how long a child has played. The school adds these times up, so no time may arrive
    // twice. If the answer to a report gets lost, the outbox asks at the address `_timePath` how much time the child
    // has left, which shows whether the report has arrived. If it has, or if there is no `_timePath`, the outbox sends
    // `_bodyWithoutTime`.
    std::string _bodyWithoutTime;
    std::string _timePath;

    static Texts _defaultHeaders();
    std::string ToString() const; // leaves out headers and body, as they contain secrets
};

/// A request for a T.
template <class T>
struct RequestFor : RequestMessage {
    RequestFor(RequestMessage request) : RequestMessage(std::move(request)) {}
};

/// Builds a request. The path is added to the school's address:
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
