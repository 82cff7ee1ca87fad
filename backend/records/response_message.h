#pragma once
#include "core/vocabulary/error_type.h"
#include "core/vocabulary/status_codes.h"
#include <memory>
#include <optional>
#include <string>

struct RequestMessage;

/// The school's answer to one request. To see whether the request has succeeded, look at `_statusCode`, not at
/// `_status`. The code is 374 if no readable answer came.
template <class T>
struct ResponseMessage {
    int32_t _status = 0;
    int32_t _statusCode = 0;
    std::string _message;
    std::optional<T> _entity; // only for code 200
    int64_t _timeStamp = 0;
    std::string _payload;
    std::shared_ptr<const RequestMessage> _request;
    ErrorType _errorType = ErrorType::None;
    bool _wasSent = false; // true if the school may have accepted the request's data, even if no answer came

    bool IsGood() const { return _statusCode == StatusCodes::SUCCESS; }
    const T* Entity() const { return _entity ? &*_entity : nullptr; }
};
