#pragma once
#include "engine/scene/event.h"
#include "engine/storage/text_map.h"

namespace engine {

/// Values that the makers of the app can change remotely. Fetch() downloads them, but the app doesn't use them before
/// Activate() is called. Activated values are kept for later runs, which may have no network. A key without an
/// activated value has its default.
class RemoteValues {
public:
    using Values = TextMap<std::string>;
    enum class Status : int32_t { Success, Failure, Pending };
    enum class Reason : int32_t { Invalid, Throttled, Error };

    /// The address of a JSON object of texts. It has to be set before the first fetch.
    static void SetAddress(std::string_view address);
    /// Calls the listener in a later frame, with 0 if remote values can be used. In this engine, they always can.
    static void CheckAvailability(Function<void(int)> listener);
    static void SetDefaults(const Values& defaults);

    static void Fetch(Function<void()> listener); // then LastStatus and LastReason tell how it went
    static Status LastStatus();
    static Reason LastReason(); // of a failure
    static void Activate();     // from now on the fetched values count

    static std::vector<std::string> Keys();
    static std::string Text(std::string_view key); // empty if there is none
    static bool IsYes(std::string_view key);       // "1", "true", "yes", "on"
};

}
