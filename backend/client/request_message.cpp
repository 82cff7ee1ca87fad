#include "backend/client/request_message.h"
#include "backend/client/qirel_client.h"
#include "backend/services/environment_service.h"
#include "backend/services/service_factory.h"
#include "core/extensions/file_io.h"
#include "engine/device/device.h"

RequestMessage::Texts RequestMessage::_defaultHeaders()
{
    static const Texts headers = [] {
        Texts built;
        built[KEY_DEVICE_ID] = Device::Id();
        built[KEY_DEVICE_VERSION] = FileIO::ReadTextFromResources("BundleVersionCode").value_or("");
        built[KEY_DEVICE_PLATFORM] = "ANDROID";
        return built;
    }();
    return headers;
}

std::string RequestMessage::ToString() const
{
    return "[RequestMessage] " + std::string(EnumName(_requestType)) + " " + _requestPath;
}

RequestBuilder::RequestBuilder(RequestType type, std::string_view requestPathSuffix)
{
    _request._requestType = type;
    _request._headers = RequestMessage::_defaultHeaders();
    _request._requestPath = ServiceFactory::instance().EnvironmentService()._client->_hostUrl();
    _request._requestPath += requestPathSuffix;
}

static void AddOnce(RequestMessage::Texts& texts, std::string_view key, std::string_view value)
{
    if (texts.Has(key))
        LogError("A request says {} twice; the first holds", key);
    else
        texts[key] = value;
}

RequestBuilder& RequestBuilder::AddRequestParameter(std::string_view key, std::string_view value)
{
    AddOnce(_request._requestParameters, key, value);
    return *this;
}

RequestBuilder& RequestBuilder::AddBody(std::string body)
{
    _request._body = std::move(body);
    return *this;
}

RequestBuilder& RequestBuilder::AddHeader(std::string_view key, std::string_view value)
{
    AddOnce(_request._headers, key, value);
    return *this;
}
