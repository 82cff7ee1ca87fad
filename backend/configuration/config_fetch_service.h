#pragma once
#include "engine/core.h"
#include "engine/storage/text_map.h"

enum class FetchState : int32_t { Uninitialized, Failed, Requesting, Success };
DESCRIBE_ENUM(FetchState, Uninitialized, Failed, Requesting, Success)

/// Values that the school's staff can change for all installed apps. The app fetches them each time it runs, but uses
/// them only from its next start, so that nothing changes while it runs. The first run uses default values.
class ConfigFetchService final : public Component {
public:
    Event<FetchState> _fetchUpdateListener;
    Event<int> _availabilityListener; // raised when Setup() is done, with 0 for success or the number of an error
    bool IsHomeWebUrlEnabled = false;

    void Setup();
    void Initialize(); // fetches the values; if called again, only reports the state again
    /// Returns the value that an earlier run has fetched, or the default value if there is none. Until the state is
    /// FetchState::Success, the function returns "" for every key.
    std::string GetValueForKey(std::string_view key) const;
    FetchState _fetchState() const { return _state; }
    void BroadcastFetchState();

private:
    void OnFrame() override;
    void OnFetched();
    TextMap<std::string> _allKeyValueMap;
    FetchState _state = FetchState::Uninitialized;
    FetchState _lastFetchState = FetchState::Uninitialized;

    DESCRIBE(ConfigFetchService, Component)
};
