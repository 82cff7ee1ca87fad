#pragma once
#include "engine/scene/describe.h"

/// How a request or download went. The values are flags. Several downloads can share one result: it starts as None, and
/// each failure is added to it. None then stays set, so check for failures first.
enum class ErrorType : int32_t { None = 1, NoNetwork = 2, HttpError = 4 };
DESCRIBE_ENUM(ErrorType, None, NoNetwork, HttpError)

constexpr ErrorType operator|(ErrorType a, ErrorType b) { return ErrorType(int32_t(a) | int32_t(b)); }
constexpr bool HasError(ErrorType type, ErrorType bit) { return int32_t(type) & int32_t(bit); }
constexpr bool IsErrorNone(ErrorType type) { return HasError(type, ErrorType::None); }
constexpr bool IsErrorNetwork(ErrorType type) { return HasError(type, ErrorType::NoNetwork); }
constexpr bool IsErrorHttp(ErrorType type) { return HasError(type, ErrorType::HttpError); }
