#pragma once
#include "engine/scene/describe.h"

/// How a request or download went. The values are flags, because one result can stand for several downloads. Such a
/// result can contain None and a failure at the same time. Check for failures before you check for None.
enum class ErrorType : int32_t { None = 1, NoNetwork = 2, HttpError = 4 };
DESCRIBE_ENUM(ErrorType, None, NoNetwork, HttpError)

constexpr ErrorType operator|(ErrorType a, ErrorType b) { return ErrorType(int32_t(a) | int32_t(b)); }
constexpr bool HasError(ErrorType type, ErrorType bit) { return int32_t(type) & int32_t(bit); }
constexpr bool IsErrorNone(ErrorType type) { return HasError(type, ErrorType::None); }
constexpr bool IsErrorNetwork(ErrorType type) { return HasError(type, ErrorType::NoNetwork); }
constexpr bool IsErrorHttp(ErrorType type) { return HasError(type, ErrorType::HttpError); }
