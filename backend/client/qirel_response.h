#pragma once
#include "backend/client/request_message.h"
#include "backend/records/response_message.h"
#include "engine/storage/json.h"

/// The school's answer to a request, before its data is read into a record. `_entity` is the data that the request
/// asked for, in JSON.
struct QirelResponse {
    int32_t _status = 0;
    int32_t _statusCode = 0;
    std::string _message;
    OpaqueJson _entity;
    int64_t _timeStamp = 0; // milliseconds since 1970
    std::string _payload;
    std::shared_ptr<const RequestMessage> _request;
    ErrorType _errorType = ErrorType::None;
    /// True if the school may have accepted the request's data, even if no answer came. False if the HTTP status is 4xx
    /// or 503, because the request was then rejected.
    bool _wasSent = false;
    TextMap<std::string> _headers;

    std::string ToString() const;
    DESCRIBE_RECORD(QirelResponse, _status, _statusCode, _message, _entity, _timeStamp, _payload)
};

/// Reads the data of a successful response into the record `entity`. If the data can't be read, the function returns
/// false and replaces the data with an earlier answer that the app has kept. Call the function again to read that
/// answer. If there is no such answer, `response._statusCode` is no longer SUCCESS.
bool ReadEntity(const Kind& kind, void* entity, QirelResponse& response);

template <class T>
ResponseMessage<T> GenericResponseFromResponse(QirelResponse response)
{
    ResponseMessage<T> message;
    const bool hasEntity = response._statusCode == StatusCodes::SUCCESS && !response._entity._text.empty();
    bool isRead = !hasEntity;
    while (!isRead && response._statusCode == StatusCodes::SUCCESS)
        isRead = ReadEntity(KindOf<T>, &message._entity.emplace(), response);
    if (!isRead)
        message._entity.reset();
    message._status = response._status;
    message._statusCode = response._statusCode;
    message._message = std::move(response._message);
    message._payload = std::move(response._payload);
    message._request = std::move(response._request);
    message._errorType = response._errorType;
    message._wasSent = response._wasSent;
    return message;
}
