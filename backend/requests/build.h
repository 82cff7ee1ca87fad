#pragma once
#include "backend/client/request_message.h"
#include "engine/net/address.h"
#include "engine/storage/json.h"

// Helpers for the source files that define the functions of requests.h.

/// Escapes one part of a path, or one value after "?".
inline std::string Part(const std::string& text) { return engine::EscapedValue(text); }
inline std::string Part(int64_t number) { return std::to_string(number); }

inline RequestMessage Get(const std::string& path) { return RequestBuilder(RequestType::GET, path).Build(); }

/// Builds a GET request whose last answer is used again if the school can't be reached.
inline RequestMessage GetLasting(const std::string& path)
{
    RequestMessage request = Get(path);
    request._isLasting = true;
    return request;
}

/// Marks a request that tells what a child has done. The class Outbox stores such requests on the device until the
/// school has accepted them.
inline RequestMessage Report(RequestMessage request)
{
    request._isReport = true;
    return request;
}

template <class Body>
RequestMessage Put(const std::string& path, const Body& body)
{
    return RequestBuilder(RequestType::PUT, path).AddBody(engine::ToJson(body)).Build();
}

template <class Body>
RequestMessage Post(const std::string& path, const Body& body)
{
    return RequestBuilder(RequestType::POST, path).AddBody(engine::ToJson(body)).Build();
}
