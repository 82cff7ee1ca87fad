#include "backend/requests/response_cache.h"
#include "backend/requests/dispatch.h"
#include "engine/storage/settings.h"

static TextMap<QirelResponse> inMemory;

void QirelPromiseResolver::ClearData() { inMemory.Clear(); }

static bool Has(ResolutionMode mode, ResolutionMode bit) { return int32_t(mode) & int32_t(bit); }

/// "contentmetadataGET", followed by the parameters.
static std::string KeyOf(const RequestMessage& request)
{
    std::string key = request._requestPath.substr(request._requestPath.rfind('/') + 1);
    key += EnumName(request._requestType);
    for (const auto& [name, value] : request._requestParameters)
        key += name + value;
    return key;
}

static std::optional<QirelResponse> Kept(const std::string& key, ResolutionMode mode)
{
    QirelResponse response;
    if (Has(mode, ResolutionMode::Prefs) && FromJson(SecretSettings::GetText(key), response))
        return response;
    const QirelResponse* found = Has(mode, ResolutionMode::Memory) ? inMemory.Find(key) : nullptr;
    return found ? std::optional(*found) : std::nullopt;
}

static void Store(const std::string& key, ResolutionMode mode, QirelResponse response)
{
    response._request.reset(); // its headers hold secrets
    response._headers.Clear();
    if (Has(mode, ResolutionMode::Prefs))
        SecretSettings::Set(key, ToJson(response));
    if (Has(mode, ResolutionMode::Memory))
        inMemory[key] = std::move(response);
}

void QirelPromiseResolver::Resolve(RequestMessage request, ResolutionMode mode, Hear hear,
                                   QirelPromiseResolveDelegate done)
{
    const std::string key = KeyOf(request);
    const std::optional<QirelResponse> kept = Kept(key, mode);
    const bool isServed = kept && hear(*kept, Use::Kept, nullptr);
    if (isServed && done)
        done(true, ErrorType::None);
    if (isServed && !Has(mode, ResolutionMode::Network))
        return;

    const Use use = isServed && Has(mode, ResolutionMode::ReturnOnceOnly) ? Use::Unheard : Use::New;
    Backend::Client().Send(std::move(request), [=](QirelResponse& response) {
        const bool isGood = hear(response, use, [&] { Store(key, mode, response); });
        if (!isServed && done)
            done(isGood, ErrorType::None);
    });
}
