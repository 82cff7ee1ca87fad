#include "backend/client/qirel_client.h"
#include "backend/client/app_calls.h"
#include "backend/client/crypto_utils.h"
#include "backend/client/last_answers.h"
#include "backend/client/servers.h"
#include "backend/services/login_service.h"
#include "backend/services/service_factory.h"
#include "core/dates/dates.h"
#include "core/extensions/strings.h"
#include "core/vocabulary/storage_addresses.h"
#include "core/vocabulary/verdict.h"
#include "engine/net/address.h"
#include "engine/net/http.h"
#include "engine/storage/lenient_json.h"
#include "engine/storage/settings.h"

COMPONENT(QirelClient);

// ---- addresses ----

struct Environment {
    BuildType _type;
    const char *_api, *_bucket, *_upload; // what stands for "{}" in each server's address
    BuildType _group;                     // the build type whose support site and token it shares
};

// The last row stands for all unknown types.
static constexpr Environment Environments[] = {
    {BuildType::PreDev, "predev", "dev", "dev", BuildType::PreDev},
    {BuildType::Development, "dev", "dev", "dev", BuildType::Development},
    {BuildType::Staging, "staging", "staging", "staging", BuildType::Staging},
    {BuildType::Staging2, "staging", "staging", "staging", BuildType::Staging},
    {BuildType::Production, "prod-v5", "prod-v5", "prod-v5", BuildType::Production},
    {BuildType::Ngrok, "dev", "staging", "dev", BuildType::Development},
    {BuildType::Perf, "perf", "perf", "dev", BuildType::Production},
    {BuildType::Localhost3000, "dev", "dev", "dev", BuildType::Development},
    {BuildType::Localhost8080, "dev", "dev", "dev", BuildType::Development},
    {BuildType(-1), "dev", "dev", "dev", BuildType::Development},
};

static const Environment& EnvironmentOf(BuildType type)
{
    for (const Environment& each : Environments)
        if (each._type == type)
            return each;
    return std::end(Environments)[-1];
}

static std::string WithLabel(std::string address, const char* label)
{
    const size_t at = address.find("{}");
    return at == address.npos ? address : address.replace(at, 2, label);
}

static std::string ValueOf(const TextMap<std::string>& values, BuildType type)
{
    const std::string* value = values.Find(EnumName(type));
    return value ? *value : std::string();
}

std::string QirelClient::GetHostUrl(BuildType type)
{
    const std::string fixed = ValueOf(Servers::Current()._fixedApi, type);
    return fixed.empty() ? WithLabel(Servers::Current()._api, EnvironmentOf(type)._api) + "v1.4/" : fixed;
}

std::string QirelClient::GetBucketUrl(BuildType type)
{
    return WithLabel(Servers::Current()._bucket, EnvironmentOf(type)._bucket);
}

std::string QirelClient::GetFileUploadEndPoint() const
{
    return WithLabel(Servers::Current()._api, EnvironmentOf(_buildType())._upload) + "upload-files?path=";
}

std::string QirelClient::GetBaseUrlForSupportChannel() const
{
    return ValueOf(Servers::Current()._supportSites, EnvironmentOf(_buildType())._group);
}

std::string QirelClient::GetAuthToken() const
{
    const BuildType group = EnvironmentOf(_buildType())._group;
    return ValueOf(Servers::Current()._tokens, group == BuildType::PreDev ? BuildType::Development : group);
}

const std::string& QirelClient::_hostUrl()
{
    if (_activeHostUrl.empty())
        _activeHostUrl = GetHostUrl(_buildType());
    return _activeHostUrl;
}

const std::string& QirelClient::_bucketUrl()
{
    if (_activeBucketUrl.empty())
        _activeBucketUrl = GetBucketUrl(_buildType());
    return _activeBucketUrl;
}

/// Finds out which build type's bucket an address belongs to. The first of `signs` that occurs in the address decides.
static BuildType BucketNamedIn(std::string_view url)
{
    constexpr struct {
        std::string_view _part;
        BuildType _type;
    } signs[] = {{"dev", BuildType::Development}, {"staging", BuildType::Staging}, {"prod-v5", BuildType::Production}};
    for (const auto& sign : signs)
        if (url.find(sign._part) != url.npos)
            return sign._type;
    return BuildType::Ngrok;
}

std::string QirelClient::TransformUrlToActiveBucket(std::string_view url)
{
    // Addresses in files that come with the app have a placeholder, as no school was known yet.
    const std::string own = Replaced(std::string(url), "{bucket}", _bucketUrl());
    return Replaced(own, GetBucketUrl(BucketNamedIn(url)), _bucketUrl());
}

// ---- which school ----

BuildType QirelClient::_buildType() const
{
    return BuildType(SecretSettings::GetInt(RECENT_BUILD_TYPE, int(BuildType::Production)));
}

void QirelClient::SetBuildType(BuildType type)
{
    if (type != _buildType()) {
        AppCalls::Call(AppCalls::ClearBundleCache);
        DeleteAllSettings();
    }
    SecretSettings::Set(RECENT_BUILD_TYPE, int(type));
}

void QirelClient::Initialize(BuildType type)
{
    if (_isInitialized)
        return;
    _isInitialized = true;
    SetBuildType(type);
    _requests.clear();

    static Ref<QirelClient> active;
    active = this;
    StorageAddresses::BucketUrl = _bucketUrl();
    StorageAddresses::BundlesUrl = GetBundlesBucketURL();
    StorageAddresses::FormerBucketUrl = Servers::Current()._formerBucket;
    StorageAddresses::TransformUrlToActiveBucket = [](std::string_view url) {
        return active ? active->TransformUrlToActiveBucket(url) : std::string(url);
    };
}

// ---- requests ----

static void AppendQuery(RequestMessage& request)
{
    char before = request._requestPath.find('?') == std::string::npos ? '?' : '&';
    for (const auto& [key, value] : request._requestParameters) {
        request._requestPath += before + EscapedValue(key) + "=" + EscapedValue(value);
        before = '&';
    }
}

static HttpRequest ToHttp(const RequestMessage& request)
{
    HttpRequest http;
    http._address = request._requestPath;
    http._method = EnumName(request._requestType);
    http._isOnce = request._isReport || !request._bodyWithoutTime.empty();
    for (const auto& [name, value] : request._headers)
        http._headers.push_back({name, value});
    const bool takesBody = request._requestType == RequestType::PUT || request._requestType == RequestType::POST;
    if (takesBody && !request._body.empty()) {
        http._body = request._body;
        if (!request._headers.Has(RequestMessage::KEY_HEADER_CONTENT_TYPE))
            http._headers.push_back({RequestMessage::KEY_HEADER_CONTENT_TYPE, RequestMessage::KEY_HEADER_CONTENT_JSON});
    }
    return http;
}

/// Returns true if the status means that the school hasn't handled the request. After any other error, the school may
/// have handled it.
static bool IsTurnedAway(int status)
{
    constexpr int Unavailable = 503;
    return status / 100 == 4 || status == Unavailable;
}

/// Reads the school's answer, whatever the HTTP status is. Servers between the app and the school may send JSON, too,
/// but only the school's own answers have a `_statusCode`: anything else counts as a failure. `why` is for the log.
static QirelResponse ToResponse(const HttpAnswer& answer, std::string& why)
{
    QirelResponse response;
    std::vector<std::string> leftOut;
    why = answer._error;
    const bool isRead =
        answer._outcome != HttpOutcome::NoNetwork && FromJsonLeniently(answer._body, response, leftOut, &why);
    if (isRead && response._statusCode) {
        for (const HttpHeader& header : answer._headers)
            response._headers[header._name] = header._value;
        if (const std::string* payload = response._headers.Find(RequestMessage::KEY_PAYLOAD))
            response._payload = *payload;
    } else {
        if (Trimmed(answer._body).starts_with('<'))
            why = "a web page came instead";
        response = QirelResponse();
        response._statusCode = StatusCodes::SOMETHING_WENT_WRONG;
        response._errorType = answer._outcome == HttpOutcome::NoNetwork ? ErrorType::NoNetwork : ErrorType::HttpError;
    }
    response._status = 200;
    response._wasSent = answer._wasSent && !IsTurnedAway(answer._status);
    return response;
}

/// The school doesn't know the token any more.
static bool HasSessionEnded(const RequestMessage& request, const HttpAnswer& answer, const QirelResponse& response)
{
    constexpr int Unauthorised = 401;
    const bool wasSignedIn =
        request._headers.Has(CryptoUtils::KEY_AUTH_TOKEN) || request._headers.Has(CryptoUtils::KEY_AUTH_REQUEST);
    return wasSignedIn && (answer._status == Unauthorised || response._statusCode == Unauthorised);
}

static void UseLastAnswer(const RequestMessage& request, QirelResponse& response)
{
    const StatusCodes::Verdict verdict = StatusCodes::VerdictOf(response._statusCode);
    if (verdict == StatusCodes::Verdict::Refused || verdict == StatusCodes::Verdict::Closed)
        LastAnswers::Drop(request);
    else if (verdict == StatusCodes::Verdict::Failed && LastAnswers::Recall(request, response) &&
             IsErrorNone(response._errorType))
        response._errorType = ErrorType::HttpError;
}

void QirelClient::Send(RequestMessage request, Function<void(QirelResponse&)> listener)
{
    AppendQuery(request);
    CryptoUtils::PopulateWithAuthKey(request._headers);
    const Outbox::Held report = request._isReport ? _outbox.Keep(request) : nullptr;
    const auto hear = [this, listener](QirelResponse& answer) {
        const bool hasGotThrough = IsErrorNone(answer._errorType);
        listener(answer);
        if (hasGotThrough)
            _outbox.OnGotThrough();
    };
    _outbox.SendWaiting([this, request, hear, report] {
        if (report)
            _outbox.Send(report, hear);
        else
            Exchange(request, hear, true);
    });
}

static int64_t SignedInAccount()
{
    const std::optional<User>& user = ServiceFactory::instance().LoginService()._user;
    return user ? user->_id : 0;
}

void QirelClient::Exchange(RequestMessage request, Function<void(QirelResponse&)> listener, bool canSignInAgain)
{
    const auto sent = std::make_shared<const RequestMessage>(std::move(request));
    _requests.push_back(sent);

    HttpRequest http = ToHttp(*sent);
    if (sent->_isLasting && LastAnswers::Has(*sent)) // if this takes long, the app shows the last answer
        http._longestSilence = 20;
    const int64_t account = SignedInAccount();
    Http::Send(this, std::move(http), [this, sent, listener, canSignInAgain, account](HttpAnswer& answer) {
        std::string why;
        QirelResponse response = ToResponse(answer, why);
        const bool hasSessionEnded = HasSessionEnded(*sent, answer, response);
        response._request = sent;
        if (response._timeStamp)
            DateUtils::SetServerTimeStamp(response._timeStamp);
        Log("{}: {}{}{}", sent->ToString(), response._statusCode, why.empty() ? "" : ", ", why);
        constexpr int32_t AppIsTooOld = 409;
        if (response._statusCode == AppIsTooOld)
            return AppCalls::Call(AppCalls::ShowForceUpdate);
        std::erase(_requests, sent);
        const auto tell = [sent, listener](QirelResponse& response) {
            if (sent->_isLasting)
                UseLastAnswer(*sent, response);
            listener(response);
        };
        // If another account has signed in meanwhile, its authorization mustn't be used for this request.
        const bool isForAnother = account != SignedInAccount();
        if (!hasSessionEnded || !canSignInAgain || isForAnother)
            return tell(response);
        ServiceFactory::instance().LoginService().SignInAgain(
            While(this, [this, sent, listener, tell, response](bool isSignedIn) mutable {
                if (!isSignedIn)
                    return tell(response);
                RequestMessage again = *sent;
                CryptoUtils::PopulateWithAuthKey(again._headers);
                Exchange(std::move(again), listener, false);
            }));
    });
}

// ---- answers ----

std::string QirelResponse::ToString() const
{
    return "[ResponseMessage] _statusCode = " + std::to_string(_statusCode) + ", _entity = " + _entity._text +
           ", _message = " + _message;
}

/// Logs what was left out of an answer, but no more lines than a person would read.
static void LogLeftOut(const std::string& request, const std::vector<std::string>& leftOut)
{
    constexpr size_t Most = 10;
    for (size_t i = 0; i < std::min(leftOut.size(), Most); ++i)
        LogError("{}: left out {}", request, leftOut[i]);
    if (leftOut.size() > Most)
        LogError("{}: left out {} more", request, leftOut.size() - Most);
}

bool ReadEntity(const Kind& kind, void* entity, QirelResponse& response)
{
    const bool isNew = IsErrorNone(response._errorType);
    const bool isLasting = response._request && response._request->_isLasting;
    std::string error;
    std::vector<std::string> leftOut;
    const bool isRead = ReadJsonLeniently(kind, entity, response._entity._text, leftOut, &error);
    const std::string request = response._request ? response._request->ToString() : "An answer";
    LogLeftOut(request, leftOut);
    const bool isAllLeftOut = !leftOut.empty() && kind._sort == Sort::List && !kind._count(entity);
    if (isRead && !isAllLeftOut) {
        if (isLasting && isNew)
            LastAnswers::Keep(*response._request, response);
        return true;
    }
    LogError("{}: {}", request, isRead ? "nothing of it can be read" : error);
    response._statusCode = StatusCodes::SOMETHING_WENT_WRONG;
    if (!isNew) // this answer already came from LastAnswers, so there is no other
        return false;
    response._errorType = ErrorType::HttpError;
    if (isLasting)
        LastAnswers::Recall(*response._request, response);
    return false;
}
