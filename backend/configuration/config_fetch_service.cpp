#include "backend/configuration/config_fetch_service.h"
#include "backend/client/servers.h"
#include "engine/net/http.h"
#include "engine/storage/files.h"
#include "engine/storage/json.h"

COMPONENT(ConfigFetchService);

// What the last successful fetch brought. A file, as all settings are forgotten when the app changes its school.
static constexpr std::string_view FetchedFile = "RemoteConfiguration.json";
static constexpr std::string_view HomeKey = "ENABLE_HOMEPAGE_WEB_URL";

static TextMap<std::string> ActiveValues()
{
    TextMap<std::string> values;
    values["config_test_string"] = "default local string";
    values["BE_ENVIRONMENT"] = "4";
    values[HomeKey] = "0";
    std::string text;
    TextMap<std::string> fetched;
    if (Files::Read(FetchedFile, text) && FromJson(text, fetched))
        for (const auto& [key, value] : fetched)
            values[key] = value;
    return values;
}

void ConfigFetchService::Setup()
{
    _state = FetchState::Uninitialized;
    const bool isKnown = !Servers::Address("configuration").empty();
    if (!isKnown)
        LogError("The address of the remote configuration is missing");
    After(0, [this, isKnown] { _availabilityListener.Raise(isKnown ? 0 : 1); });
}

void ConfigFetchService::Initialize()
{
    if (_state != FetchState::Uninitialized)
        return BroadcastFetchState();
    _state = FetchState::Requesting;
    Http::Get(this, Servers::Address("configuration"), [this](HttpAnswer& answer) {
        TextMap<std::string> fetched;
        const bool isGood = answer.IsGood() && FromJson(answer._body, fetched);
        _state = isGood ? FetchState::Success : FetchState::Failed;
        if (isGood) {
            Copy();
            Files::Write(FetchedFile, answer._body);
        }
    });
}

void ConfigFetchService::Copy()
{
    _allKeyValueMap = ActiveValues();
    const std::string home = _allKeyValueMap[HomeKey];
    IsHomeWebUrlEnabled = home == "1" || home == "true";
    _allKeyValueMap.Remove(HomeKey);
}

void ConfigFetchService::OnFrame()
{
    if (_state == _lastFetchState)
        return;
    _lastFetchState = _state;
    BroadcastFetchState();
}

std::string ConfigFetchService::GetValueForKey(std::string_view key) const
{
    const std::string* value = _allKeyValueMap.Find(key);
    return value ? *value : std::string();
}

void ConfigFetchService::BroadcastFetchState() { _fetchUpdateListener.Raise(_state); }
