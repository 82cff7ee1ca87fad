#include "backend/configuration/config_fetch_service.h"
#include "backend/client/servers.h"
#include "engine/device/remote_values.h"

COMPONENT(ConfigFetchService);

static constexpr std::string_view HomeKey = "ENABLE_HOMEPAGE_WEB_URL";

static void SetDefaults()
{
    RemoteValues::Values values;
    values["config_test_string"] = "default local string";
    values["BE_ENVIRONMENT"] = "4";
    values[HomeKey] = "0";
    RemoteValues::SetDefaults(values);
}

void ConfigFetchService::Setup()
{
    _state = FetchState::Uninitialized;
    RemoteValues::SetAddress(Servers::Address("configuration"));
    RemoteValues::CheckAvailability(While(this, [this](int status) {
        if (status == 0) {
            SetDefaults();
            Log("RemoteConfig configured and ready!");
        } else
            LogError("Could not resolve all Firebase dependencies: {}", status);
        _availabilityListener.Raise(status);
    }));
}

void ConfigFetchService::Initialize()
{
    if (_state != FetchState::Uninitialized)
        return BroadcastFetchState();
    _state = FetchState::Requesting;
    RemoteValues::Fetch(While(this, [this] { OnFetched(); }));
}

void ConfigFetchService::OnFetched()
{
    const bool isThrottled = RemoteValues::LastReason() == RemoteValues::Reason::Throttled;
    const bool isGood = RemoteValues::LastStatus() == RemoteValues::Status::Success || isThrottled;
    _state = isGood ? FetchState::Success : FetchState::Failed;
    if (!isGood)
        return Log("Fetch failed for unknown reason");
    for (const std::string& key : RemoteValues::Keys())
        if (key == HomeKey)
            IsHomeWebUrlEnabled = RemoteValues::IsYes(key);
        else
            _allKeyValueMap[key] = RemoteValues::Text(key);
    RemoteValues::Activate(); // for the next run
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
