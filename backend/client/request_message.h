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
    bool _isLasting = false; // without a network, the last answer is used again
    bool _isReport = false;  // what a child has done: kept until the school has taken it, see Outbox

    // Only for reports that contain a time. The school adds these times up, so the outbox must not send one twice: it
    // can send this body without the time instead. If there is a path where the school tells how much time is left, the
    // outbox asks there first whether the time has arrived.
    std::string _bodyWithoutTime;
    std::string _timePath;

    static Texts _defaultHeaders(); // a copy
    std::string ToString() const;   // without headers and body: they hold secrets
};

/// A request whose answer holds a T.
template <class T>
struct RequestFor : RequestMessage {
    RequestFor(RequestMessage request) : RequestMessage(std::move(request)) {}
};

/// Builds a request below the school's address:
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
